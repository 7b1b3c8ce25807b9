/*
 * Covers the partner reports, from search and charts to the downloaded workbook, and the totals
 * behind them. The screen cases intercept what the browser would do with a file, so its bytes and
 * the request for it can be examined. The last two cases leave the screen out: one checks that a
 * customer is refused, the other recomputes a company's totals from ledgers, bills and bids read
 * under that company's own role.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { openScreen, type SentRequest } from '../openScreen'
import { startServer } from '../server'

// The spies sit on URL and on the anchor prototype, which all cases in the file share. Restoring
// them here also works after a failed case.
afterEach(() => void vi.restoreAllMocks())

/**
 * Picks requests by a part of their address, so one resource can be told from its export and its
 * analysis.
 */
const asked = (requests: SentRequest[], of: string) => requests.filter(({ url }) => url.includes(of))

it.each([
  ['/design/excel/customerExcel', 'getCustomerExcel', '公司名称'],
  ['/design/excel/providerExcel', 'getProviderExcel', '公司名称'],
  ['/design/excel/supplierExcel', 'getSupplierExcel', '公司名称'],
  ['/design/excel/workerExcel', 'getWorkerExcel', '姓名'],
])('finds partners and hands their figures over as a workbook: %s', async (route, resource, label) => {
  const screen = await openScreen(route, { as: 'region' })
  // Four characters leave room for a blank after the label: trimmed and cut again, they give a
  // search text of up to three characters from the first entry.
  const first = screen.all('article')[0]!.textContent!.replace(`${label}:`, '').slice(0, 4)
  const total = screen.all('article').length
  expect(total).toBeGreaterThan(1)

  const files: Blob[] = []
  // push returns the new length, so the first file is kept at index 0 and gets the address blob:1.
  vi.spyOn(URL, 'createObjectURL').mockImplementation((file) => `blob:${files.push(file as Blob)}`)
  // Keeps the download link from really being followed.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  await screen.fill(`请输入${label}`, first.trim().slice(0, 3))
  await screen.tap('下载')
  const field = label === '姓名' ? 'name' : 'companyName'
  // The text has been typed but not searched for, yet the export already carries it, under name
  // for workers and companyName for the others.
  expect(asked(screen.requests, `${resource}/export`)[0]!.body).toEqual({
    [field]: first.trim().slice(0, 3),
    pageNum: 1,
    pageSize: 10,
  })
  // An xlsx workbook is a ZIP archive, and those begin with the letters PK. An error sent as JSON
  // would fail here.
  expect(new TextDecoder().decode((await files[0]!.arrayBuffer()).slice(0, 2))).toBe('PK')

  await screen.tap('搜索')
  expect(screen.all('article').length).toBeLessThan(total)
  // The charts are about all partners, whatever is searched for.
  expect(asked(screen.requests, 'analyse')).toHaveLength(1)
})

it('counts the complaints of every region, also of those with few orders', async () => {
  const regions = ['华东', '华北', '华南', '西南', '西北', '东北']
  // Orders fall while complaints rise: the first region has 6 and 0, the last 1 and 50. A chart of
  // complaints that chose its regions by orders would lose the largest bar.
  const shares = Object.fromEntries(
    regions.map((region, index) => [region, { jieDan: 6 - index, touSu: 10 * index }]),
  )
  const screen = await openScreen('/design/excel/workerExcel', {
    as: 'region',
    answer: ({ url }) =>
      url.includes('analyse') ? Response.json({ code: 200, data: { pieVoList07: shares } }) : undefined,
  })
  const bars = screen.all('.bar-list').map((list) => list.textContent)
  expect(bars).toEqual(['华东6华北5华南4西南3西北2东北1', '华东0华北10华南20西南30西北40东北50'])
})

it('opens nothing when the server refuses the workbook', async () => {
  const screen = await openScreen('/design/excel/workerExcelYear', {
    as: 'region',
    answer: ({ url }) =>
      url.endsWith('/export') ? Response.json({ code: 500, msg: '导出失败，请稍后再试' }) : undefined,
  })
  // Watched without being replaced, and only from here on, so a single call after the tap would
  // show that a file was made from the error answer.
  const keep = vi.spyOn(URL, 'createObjectURL')
  await screen.tap('下载')
  expect(keep).not.toHaveBeenCalled()
  expect(screen.text()).toContain('导出失败，请稍后再试')
})

it('shows people’s papers to staff alone', async () => {
  const call = startServer()
  for (const path of ['getWorkerExcel/list', 'getProviderExcel/year/list', 'getCustomerExcel/analyse'])
    await expect(call('customer', `GET /excel/${path}`)).rejects.toThrow('没有权限')
})

it('adds up what a company has ordered, done and paid from its ledgers and bills', async () => {
  const call = startServer()
  // Multiplies before adding and rounds once at the end: 0.1 and 0.2 give 30 and then 0.3. Empty
  // or missing fields count as 0.
  const sum = (rows: Record<string, unknown>[], field: string) =>
    Math.round(rows.reduce((all, row) => all + 100 * Number(row[field] || 0), 0)) / 100
  const ledger = (name: string) => call.rows('customer', `/excel/customer/getKeFu${name}ExcelList`)
  const settled = (await ledger('JieSuanTaiZhang')).filter(({ settleTime }) => settleTime)
  // Orders whose project is still under review do not count towards the ordered amount.
  const agreed = (await ledger('YeWuTaiZhang')).filter(({ projectStatus }) => projectStatus !== '立项审核中')
  // Takes the first company listed, which must be the one that the customer role belongs to, or
  // the sums describe different companies.
  const [customer] = await call.rows('region', '/excel/getCustomerExcel/list')
  expect(customer).toMatchObject({
    orderAmount: sum(agreed, 'contractAmount'),
    settlementAmount: sum(settled, 'settleAmount'),
    paidAmount: sum(await ledger('FuKuanMingXi'), 'realPayAmount'),
  })

  // What a company received is spread over two kinds of bills. Payments are summed over both
  // lists, open amounts only over bills with an invoice.
  const bills = [
    ...(await call.rows('service', '/contract/ctxyorderaccounthetong/list')),
    ...(await call.rows('service', '/contract/yuejie/list')),
  ]
  const invoiced = bills.filter(({ heyueInvoiceUrl }) => heyueInvoiceUrl)
  const bids = await call.rows('service', '/bid/bidordersub/list?typeDispatch=1')
  // Only bids with status '5' enter the winning amount, at the price the party itself offered.
  const won = bids.filter(({ status }) => status === '5')
  const [provider] = await call.rows('region', '/excel/getProviderExcel/list')
  expect(provider).toMatchObject({
    winAmount: sum(won, 'hbPrice'),
    receiveHasPayAmount: sum(bills, 'paidAmount'),
    receiveNoPayAmount: sum(invoiced, 'unpaidAmount'),
  })
})
