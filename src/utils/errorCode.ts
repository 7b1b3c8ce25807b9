/** What to tell the user when the server answers with one of these codes, whatever it says itself. */
export const errorCode: Record<string, string> & { default: string } = {
  401: '认证失败，无法访问系统资源',
  403: '当前操作没有权限',
  404: '访问资源不存在',
  default: '系统未知错误，请反馈给管理员',
}
