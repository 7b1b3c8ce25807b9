/*
 * Checks calls of the mall, the design app and the partner export through testCalls, one request
 * and one result per row. Some rows send the same request and differ only in the reply, others
 * share the URL but go through another module. Together they show how a function treats the
 * envelope and what it gives back when there is nothing to unwrap.
 */
import * as designApp from '@/api/designAppApi'
import * as designOrder from '@/api/designOrderApi'
import * as mall from '@/api/mallApi'
import * as mallWeb from '@/api/mallWebApi'
import { exportProviderExcelYear } from '@/api/partnerExcelApi'
import { testCalls } from './calls'

const done = { code: 200 }
const pdf = '%PDF-1.7'
const bytes = new TextEncoder().encode(pdf).buffer
const rules = [{ rulesId: 4, isFile: true }]
const orders = [{ id: 1, code: 'SJ-1' }]
const bills = { price: 300, typeNum: 2 }

testCalls([
  {
    name: 'the rules of a folder come without their envelope',
    // Folder 0 is a real value: a falsy id still has to end up in the path.
    call: () => mall.getRulesList(0),
    reply: { code: 200, data: rules },
    request: 'GET /personalcenter/rules/list/0',
    result: rules,
  },
  {
    name: 'an empty folder of rules stays an empty list',
    call: () => mall.getRulesList(4),
    reply: { code: 200, data: [] },
    request: 'GET /personalcenter/rules/list/4',
    result: [],
  },
  {
    name: 'no folder of rules is the empty text',
    // Null differs from the empty list above: [] stays [], while null data turns into '', so a
    // caller cannot count on an array here.
    call: () => mall.getRulesList(4),
    reply: { code: 200, data: null },
    request: 'GET /personalcenter/rules/list/4',
    result: '',
  },
  {
    name: 'several cart lines are deleted in one call',
    call: () => mall.delCarts('3,5,8'),
    reply: done,
    request: 'DELETE /app/delCarts/3,5,8',
    result: done,
  },
  {
    name: 'the point to look up reaches the server with its comma',
    // Requests are compared as plain text, so a comma encoded as %2C would fail this row.
    call: () => mall.getAddressInfo('121.47,31.23'),
    reply: done,
    request: 'GET /amap/getAddressInfo?latlon=121.47,31.23',
    result: done,
  },
  {
    name: 'a sub-order is cancelled by a query, without a body',
    call: () => mall.cancellationOrderSub({ id: 7 }),
    reply: done,
    request: 'POST /app/cancellationOrderSub?id=7',
    result: done,
  },
  {
    name: 'a contract is answered as bytes',
    call: () => mall.exportpdf({ code: 'HT-1' }),
    reply: pdf,
    request: 'GET /app/exportpdf?code=HT-1',
    result: bytes,
  },
  {
    name: 'a contract is answered as bytes to the web mall too',
    call: () => mallWeb.exportpdf({ code: 'HT-1' }),
    reply: pdf,
    request: 'GET /app/exportpdf?code=HT-1',
    result: bytes,
  },
  {
    name: 'the web mall pays on a page of its own',
    call: () => mallWeb.payPageByOrderId({ orderId: 7 }),
    reply: done,
    request: 'GET /aliPay/web/payPageByOrderId?orderId=7',
    result: done,
  },
  {
    name: 'a yearly table is exported as bytes',
    call: () => exportProviderExcelYear({ year: '2024' }),
    reply: pdf,
    request: 'POST /excel/getProviderExcel/year/export {"year":"2024"}',
    result: bytes,
  },
  {
    name: 'design orders come without their envelope',
    call: () => designApp.getOrderList({ pageNum: 1 }),
    reply: { code: 200, rows: orders, total: 1 },
    request: 'GET /design/order/list?pageNum=1',
    result: orders,
  },
  {
    name: 'design orders without a code are none',
    // The orders are in the reply, but without a code they are not handed on; the row above gets
    // the same orders through with code 200.
    call: () => designApp.getTaskPlazaList({ pageNum: 1 }),
    reply: { rows: orders, total: 1 },
    request: 'GET /design/app/order/taskPlaza?pageNum=1',
    result: [],
  },
  {
    name: 'the total of the design bills comes without its envelope',
    call: () => designApp.getBillTotal({ billType: 2 }),
    reply: { code: 200, data: bills },
    request: 'POST /design/order/getBillTotal {"billType":2}',
    result: bills,
  },
  {
    name: 'a total of the design bills without a code is an empty list',
    // The fallback is an empty list, although a successful total is an object like { price: 300,
    // typeNum: 2 }.
    call: () => designApp.getBillTotal({}),
    reply: { data: bills },
    request: 'POST /design/order/getBillTotal {}',
    result: [],
  },
  {
    name: 'the design orders themselves answer the total with its envelope',
    // Same URL and body as designApp.getBillTotal({}), but this module returns the reply whole, so
    // the two functions cannot be swapped without changing their callers.
    call: () => designOrder.getBillTotal({}),
    reply: { code: 200, data: bills },
    request: 'POST /design/order/getBillTotal {}',
    result: { code: 200, data: bills },
  },
])
