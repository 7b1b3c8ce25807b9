/*
 * Checks the functions of the API layer from both ends: the request that a call sends, written as
 * one line of text, and what the caller gets back from a given reply. The first table covers the
 * generated sets of calls, where only the request matters. `testCalls` takes the single functions,
 * each with reply, request and result, and shows how replies are reduced to the members in use.
 * The last two tests stand alone, as they need no request at all or control over when each upload
 * is answered.
 */
import { expect, test, vi } from 'vitest'
import { approvalSet, nodeApprovalSet, secondApprovalSet } from '@/api/approvalSets'
import { getArticleDetail, getArticleList, getArticleList2 } from '@/api/articleApi'
import { login, sendPhoneVerificationCode } from '@/api/authApi'
import { getProjectList, getProjectMasterId } from '@/api/busProjectApi'
import { selectUserArea } from '@/api/businessUserApi'
import { getCityList, getDictValueList, getSrvWorkerList, uploadFiles } from '@/api/common'
import * as points from '@/api/integralCenterApi'
import { getMsgList } from '@/api/messageApi'
import { getOrder } from '@/api/order'
import { recordSet } from '@/api/recordSet'
import { logoffreason } from '@/api/registerManageApi'
import { getRegisterInfo, getUserExtend } from '@/api/userApi'
import { keepFile } from '@/platform/files'
import { serverAnswers, testCalls } from './calls'

/**
 * Called twice: the first call takes the record type, the second the path and the name, from which
 * the methods get theirs, such as `listThing` and `addThing`.
 */
const things = recordSet<{ id: number; name?: string }>()('/shop/thing', 'Thing')
const approval = approvalSet('/shop')
const nodeApproval = nodeApprovalSet('/shop')
const secondApproval = secondApprovalSet('/shop')

// The first two rows hold rules for addresses: an empty filter is left out of the query, and a
// slash inside an id is encoded as %2F so that it does not split the path. The commas of an id
// list stay as they are.
test.each([
  ['GET /shop/thing/list?pageNum=2', () => things.listThing({ pageNum: 2, name: '' })],
  ['GET /shop/thing/a%2Fb', () => things.getThing('a/b')],
  ['POST /shop/thing {"name":"x"}', () => things.addThing({ name: 'x' })],
  ['PUT /shop/thing {"id":1}', () => things.updateThing({ id: 1 })],
  ['DELETE /shop/thing/1,2', () => things.delThing('1,2')],
  ['GET /shop/getApproveUserList/1', () => approval.getApproveUserList(1)],
  ['PUT /shop/offerApproval {"id":1}', () => approval.offerApproval({ id: 1 })],
  ['POST /shop/approvalItemAgree {"itemId":1}', () => approval.approvalItemAgree({ itemId: 1 })],
  ['POST /shop/approvalItemDisagree {"itemId":1}', () => approval.approvalItemDisagree({ itemId: 1 })],
  ['GET /shop/getNodeApproveUserList/1/2', () => nodeApproval.getNodeApproveUserList(1, 2)],
  ['PUT /shop/offerNodeApproval {"id":1}', () => nodeApproval.offerNodeApproval({ id: 1 })],
  ['POST /shop/approvalNodeItemAgree {"itemId":1}', () => nodeApproval.approvalNodeItemAgree({ itemId: 1 })],
  [
    'POST /shop/approvalNodeItemDisagree {"itemId":1}',
    () => nodeApproval.approvalNodeItemDisagree({ itemId: 1 }),
  ],
  ['GET /shop/getApproveUserList2/1', () => secondApproval.getApproveUserList2(1)],
  ['PUT /shop/offerApproval2 {"id":1}', () => secondApproval.offerApproval2({ id: 1 })],
  ['POST /shop/approvalItemAgree2 {"itemId":1}', () => secondApproval.approvalItemAgree2({ itemId: 1 })],
  [
    'POST /shop/approvalItemDisagree2 {"itemId":1}',
    () => secondApproval.approvalItemDisagree2({ itemId: 1 }),
  ],
])('%s', async (request, call) => {
  // Has to come before the call, since it sets the reply; the list it returns fills up as requests
  // are sent.
  const sent = serverAnswers({ code: 200 })
  await call()
  // Compares the whole list, so a second request would fail the test too.
  expect(sent).toEqual([request])
})

/**
 * Success with neither `data` nor `rows`, for calls that have to cope with an answer without
 * content.
 */
const done = { code: 200 }
/**
 * The request is compared as text, so the order of the parameters counts as well.
 */
const paging = (pageNum: number, pageSize: number) =>
  `pageNum=${pageNum}&pageSize=${pageSize}&reasonable=false`

testCalls([
  {
    name: 'cities are answered by id and name',
    // `parentId` is in the reply but not in the result: only the id and the name are passed on.
    call: () => getCityList(),
    reply: { data: [{ deptId: 3, deptName: '上海', parentId: 1 }] },
    request: `GET /common/public/allCitys?${paging(0, 200)}`,
    result: [{ deptId: 3, deptName: '上海' }],
  },
  {
    name: 'no cities are the empty text',
    // Callers get '' and not an empty array, so they cannot call array methods on the result
    // without a check.
    call: () => getCityList(),
    reply: { data: [] },
    request: `GET /common/public/allCitys?${paging(0, 200)}`,
    result: '',
  },
  {
    name: 'dictionary rows become choices',
    // `dictCode` becomes `key`, `dictValue` becomes `value` and `dictLabel` becomes `title`.
    call: () => getDictValueList('bus_work_type'),
    reply: { data: [{ dictCode: 9, dictValue: '1', dictLabel: '电工' }] },
    request: `GET /common/public/dictData/bus_work_type?${paging(0, 200)}`,
    result: [{ key: 9, value: '1', title: '电工' }],
  },
  {
    name: 'no service workers are the empty text',
    call: getSrvWorkerList,
    reply: done,
    request: 'GET /common/public/serviceWorkerlist',
    result: '',
  },
  {
    name: 'a message carries whether its reader has read it',
    // `isRead` sits in the nested `busMessageUser` and is lifted to the message itself; the nested
    // record is dropped.
    call: () => getMsgList(1, 10, '0'),
    reply: { rows: [{ messageId: 5, messageTitle: '派单', busMessageUser: { isRead: '0' } }] },
    request: `GET /personalcenter/message/myList?${paging(1, 10)}&isRead=0`,
    result: [{ messageId: 5, messageTitle: '派单', isRead: '0' }],
  },
  {
    name: 'products for points start at page 1',
    // The page is 1 here, while the other lists of points below start at 0. `img` and `integral`
    // are renamed to `cover` and `bonus`.
    call: () => points.getBonusProduct(),
    reply: { rows: [{ productId: 2, name: '杯子', img: 'cup.png', integral: 30, stock: 4, content: '' }] },
    request: `GET /personalcenter/integral/productList?${paging(1, 20)}`,
    result: [{ productId: 2, name: '杯子', cover: 'cup.png', bonus: 30, stock: 4, content: '' }],
  },
  {
    name: 'exchanges are answered with address and price',
    // The phone number in the reply is not passed on.
    call: () => points.getBonusExchangeList(),
    reply: { rows: [{ exchangeId: 8, address: '人民路1号', integral: 30, phone: '138' }] },
    request: `GET /personalcenter/integral/exchangeRecordList?${paging(0, 20)}`,
    result: [{ exchangeId: 8, addr: '人民路1号', bonus: 30 }],
  },
  {
    name: 'changes of the points are answered with their reason',
    call: () => points.getBonusList(),
    reply: { rows: [{ recordId: 6, changeReason: '签到', integral: 1 }] },
    request: `GET /personalcenter/integral/integralScoreRecordList?${paging(0, 20)}`,
    result: [{ recordId: 6, desc: '签到', bonus: 1 }],
  },
  {
    name: 'no changes of the points are the empty text',
    call: () => points.getBonusList(),
    reply: { rows: [] },
    request: `GET /personalcenter/integral/integralScoreRecordList?${paging(0, 20)}`,
    result: '',
  },
  {
    name: 'an exchange succeeds',
    call: () => points.addBonusExchangeOrder(2),
    reply: done,
    request: 'GET /personalcenter/integral/exchange?productId=2',
    result: true,
  },
  {
    name: 'an exchange that the server does not confirm has not succeeded',
    // A reply without a code is no success, even though nothing in it speaks of an error.
    call: () => points.addBonusExchangeOrder(2),
    reply: {},
    request: 'GET /personalcenter/integral/exchange?productId=2',
    result: false,
  },
  {
    name: 'a user without extension has no scores',
    call: getUserExtend,
    reply: done,
    request: 'GET /common/auth/getUserExtend',
    result: { addr: '', creditScore: 0, integralScore: 0, integratedServiceScore: 0, isRegister: 0 },
  },
  {
    name: 'a customer who is a service provider too sees the customer requests',
    // The customer role decides although it comes second in the list: the address ends in `_kh`,
    // not in `_spd`.
    call: () => getOrder(['service', 'customer'], '1'),
    reply: { rows: [{ orderId: 1 }] },
    request: `GET /bus/order/getXJList_kh?${paging(0, 5)}&status=1`,
    result: [{ orderId: 1 }],
  },
  {
    name: 'a service provider sees the provider requests, of every status',
    // An empty status leaves the parameter out, which asks for all of them. Here no rows give an
    // empty array, not ''.
    call: () => getOrder(['service'], '', 2, 10),
    reply: { rows: [] },
    request: `GET /bus/order/getXJList_spd?${paging(2, 10)}`,
    result: [],
  },
  {
    name: 'a user without roles sees the requests of the project group, status 0 included',
    // The number 0 is a real status and must be sent; a plain test for truth would drop it like
    // ''.
    call: () => getOrder([], 0),
    reply: { rows: [] },
    request: `GET /bus/order/getXJList_xmz?${paging(0, 5)}&status=0`,
    result: [],
  },
  {
    name: 'projects without a page are asked for as the server expects',
    // With no page given, the call asks for page 10 with one row; the expected text fixes these
    // values as they are.
    call: () => getProjectList('1'),
    reply: { rows: [{ projectId: 1 }] },
    request: 'GET /bus/project/getList?pageNum=10&pageSize=1&projectType=1',
    result: [{ projectId: 1 }],
  },
  {
    name: 'a worker counts only with a stated success',
    // The reply names a worker, but without code 200 it is ignored and the result is ''.
    call: () => getProjectMasterId(4),
    reply: { data: { userId: 7 } },
    request: 'GET /bus/project_wx/getDistributionSPWorker/4',
    result: '',
  },
  {
    name: 'users are asked for without an area',
    // Null must not turn into the text "null" in the path; the address simply ends with the slash.
    call: () => selectUserArea(null),
    reply: done,
    request: 'GET /business/user/selectUserArea/',
    result: done,
  },
  {
    name: 'the reason of a cancellation travels in the address',
    // The reason goes into the query although this is a POST, and there is no body. The reply is
    // passed on whole, with its `data`.
    call: () => logoffreason({ reason: 'APP' }),
    reply: { code: 200, data: '2' },
    request: 'POST /business/registermanage/logoffreason?reason=APP',
    result: { code: 200, data: '2' },
  },
  {
    name: 'a cancellation without a reason sends nothing',
    call: () => logoffreason({}),
    reply: done,
    request: 'POST /business/registermanage/logoffreason',
    result: done,
  },
  {
    name: 'articles are open to everybody',
    // The empty `category` stays in the address here, unlike the empty filters that `tansParams`
    // leaves out.
    call: () => getArticleList(0),
    reply: { rows: [{ articleId: 1 }] },
    request: `GET /business/article/articleList?type=0&category=&${paging(1, 20)} without token`,
    result: [{ articleId: 1 }],
  },
  {
    name: 'a missing article is the empty text',
    call: () => getArticleDetail(1),
    reply: done,
    request: 'GET /business/article/getArticle/1 without token',
    result: '',
  },
  {
    name: 'the articles of the college know who asks',
    // Same path as the open list, but the token goes along, and the caller gets the whole reply
    // with `total` in place of the rows alone.
    call: () => getArticleList2({ pageNum: 1, reasonable: false }),
    reply: { rows: [], total: 0 },
    request: 'GET /business/article/articleList?pageNum=1&reasonable=false',
    result: { rows: [], total: 0 },
  },
  {
    name: 'an old token does not go with a new login',
    // The empty `cid` is still sent: leaving out empty values applies to query texts, not to this
    // body.
    call: () => login('138', '0000', ''),
    reply: { code: 200, data: 'new' },
    request: 'POST /common/auth/loginFast {"phone":"138","code":"0000","cid":""} without token',
    result: { code: 200, data: 'new' },
  },
  {
    name: 'nor with the request for a login code',
    call: () => sendPhoneVerificationCode('138'),
    reply: done,
    request: 'GET /common/auth/sendPhoneVerificationCode?phone=138 without token',
    result: done,
  },
])

test('without a path there is no registration to ask for', async () => {
  const sent = serverAnswers(done)
  expect(await getRegisterInfo()).toBe('')
  // The empty list proves that the '' comes from the function itself and not from a reply.
  expect(sent).toEqual([])
})

test('uploads run side by side and answer in the order of the files', async () => {
  // Holds, for each file name, the function that ends its upload, so the test decides when and in
  // which order the answers come.
  const waiting = new Map<string, (reply: Response) => void>()
  vi.stubGlobal('fetch', (_url: string, { body }: { body: FormData }) => {
    const { name } = body.get('file') as File
    return new Promise((resolve) => waiting.set(name, resolve))
  })
  const addresses = uploadFiles(['a', 'b'].map((name) => keepFile(new Blob(), name).path))
  // Both requests must be open before either is answered. Were the files sent one after the other,
  // the size would stay at 1 and this would time out.
  await vi.waitFor(() => expect(waiting.size).toBe(2))
  // Answered in reverse, so a result put together in the order of arrival would read
  // "/files/b,/files/a" and fail below.
  for (const name of ['b', 'a']) waiting.get(name)!(Response.json({ data: `/files/${name}` }))
  expect(await addresses).toBe('/files/a,/files/b')
  // No files give the empty text, and `waiting` is not needed, as there is no upload to answer.
  expect(await uploadFiles([])).toBe('')
})
