/** What the server notes about the records that it keeps. */
export interface Bookkeeping {
  version?: number
  delFlag?: string
  createBy?: string
  createTime?: string
  updateBy?: string
  updateTime?: string
}
