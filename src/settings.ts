/** What a deployment or the design of the app fixes; read everywhere, changed nowhere. */

export interface TabItem {
  index: number
  selectedIconPath: string
}

const tabSet = (...items: [index: number, icon: string][]): TabItem[] =>
  items.map(([index, icon]) => ({ index, selectedIconPath: `static/images/tabbar/${icon}.png` }))

const absolute = (address: string) => new URL(address, location.href).href.replace(/\/$/, '')

const baseUrl = absolute(import.meta.env.VITE_SERVER_URL || '/prod-api')

export const config = {
  /** The server's base address; its path ends in "/prod-api". */
  baseUrl,
  /** Where `ossUpload` posts a file; the answer's `url` is the file's public address. Another host must answer CORS preflights. */
  uploadUrl: absolute(import.meta.env.VITE_UPLOAD_URL || `${baseUrl}/common/file/oss`),
  /** The PDF template of a contract over goods with their installation. */
  contractTemplateUrl: absolute(
    import.meta.env.VITE_CONTRACT_TEMPLATE_URL || '/files/documents/contract.pdf',
  ),
  /** The customer-service hotline. */
  hotline: import.meta.env.VITE_HOTLINE || '400-000-0000',
  registerType: [
    { key: 'customer', title: '客户' },
    { key: 'worker', title: '维修师傅' },
    { key: 'supplier', title: '供应商' },
    { key: 'service', title: '服务商' },
  ],
  tabbar_basic: Array.from({ length: 12 }, (_, index) => ({ index, visible: false })),
  tabbar: tabSet([0, 'home2'], [11, 'my2']),
  tabbar_customer: tabSet([0, 'home2'], [4, 'order2'], [9, 'maintain2'], [10, 'car2'], [11, 'my2']),
  tabbar_service: tabSet([0, 'home3'], [4, 'order3'], [9, 'maintain3'], [8, 'college3'], [11, 'my3']),
  tabbar_workder: tabSet([0, 'home1'], [4, 'order1'], [9, 'maintain1'], [8, 'college1'], [11, 'my1']),
}

/** A picture or page that the content team keeps on the server, beside the API. */
export const remoteAsset = (path: string) => new URL(path, baseUrl).href
