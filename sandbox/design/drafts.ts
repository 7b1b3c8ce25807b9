/*
 * Lets a project group write a design order, save it as a draft and place it. Both saving calls
 * check what was sent with `refusal` and then bring it into its kept form with `stored`; adding
 * puts a new order in front of the shared list, editing changes the one that is there. Placing is
 * no call of its own: it is a save with status "1", after which the order can no longer be edited.
 */
import { departmentOf, projectGroupOf } from '../departments'
import { firstLevelOf } from './catalogue'
import { body, data, nextId, now, ok, refuse, today, type Call, type StandIn } from '../standIn'
import { codeOf, isOrderedBy, type DesignOrder, type StoredOption, type StoredService } from './orders'

/** An order as the form sends it: its options below their categories, and every extra service there is. */
type SentOrder = Partial<Omit<DesignOrder, 'designedList' | 'busDesignOrderServiceMoreList'>> & {
  designedList?: { area: string; selectedOptions: StoredOption[] }[]
  /**
   * `id` is that of the service; it is kept as `serviceMoreId`. A service without a start or end
   * time was not chosen and is dropped.
   */
  busDesignOrderServiceMoreList?: (Omit<StoredService, 'serviceMoreId'> & { id: number })[]
}

/**
 * The order of the keys decides which message comes first when several fields are empty.
 */
const required = {
  name: '设计项目名称不能为空',
  address: '设计项目地址不能为空',
  buildContent: '主要施工内容不能为空',
  mainData: '现场主要数据内容不能为空',
}

export function draftCalls(standIn: StandIn) {
  const { app, designOrders } = standIn

  /** What is kept of an order: one row an option, with the rates for its area alone. */
  function stored({ designedList = [], busDesignOrderServiceMoreList = [], ...sent }: SentOrder) {
    // Only the fields named here are taken over, so a sent `id`, `code` or `projectTeamId` has no
    // effect. Rates are kept from `startArea` up to but without `endArea`: an area of "100" drops
    // a rate for 0 to 100 and keeps one for 100 to 200.
    const { name, address, buildContent, mainData, expectCompleteTime = '', totalPrice = 0 } = sent
    return {
      ...({ name, address, buildContent, mainData, expectCompleteTime, totalPrice } as DesignOrder),
      type: String(sent.type),
      status: String(sent.status),
      orderTime: String(sent.status) === '1' ? now() : '',
      designedList: designedList.flatMap(({ area, selectedOptions }) =>
        selectedOptions.map((option) => ({
          ...option,
          area,
          oneLvId: firstLevelOf(option.id)!,
          busDesignCategoryCostList: option.busDesignCategoryCostList.filter(
            ({ startArea = 0, endArea = 0 }) => startArea <= Number(area) && Number(area) < endArea,
          ),
        })),
      ),
      busDesignOrderServiceMoreList: busDesignOrderServiceMoreList
        .filter(({ startTime, endTime }) => startTime || endTime)
        .map(({ id, startTime, endTime }) => ({ serviceMoreId: id, startTime, endTime })),
    }
  }

  const refusal = (sent: SentOrder) =>
    Object.entries(required).find(([field]) => !sent[field as keyof typeof required])?.[1] ??
    (['0', '1'].includes(String(sent.status)) ? undefined : '设计订单状态不正确')

  app.get('/design/app/order/buildOrderCode', (c) => data(c, codeOf(nextId(designOrders))))

  app.get('/design/app/order/getTeamInfoVo', (c) => {
    const { user } = c.get('account')
    const group = departmentOf(projectGroupOf(c.get('account')))
    return data(c, { name: group?.deptName, concatName: user.nickName, concatPhone: user.phonenumber })
  })

  app.get('/design/app/order/getOrderExtendInfo', (c) => {
    // Among the sample orders only 3001 waits without a designer, which makes the count 1 and
    // passes 5 + 2 × 1 = 7 to `today`.
    const queueCnt = designOrders.filter(({ status, designUserId }) => status === '1' && !designUserId).length
    return data(c, { queueCnt, predictCompleteTime: today(5 + 2 * queueCnt) })
  })

  app.post('/design/app/order/addBusDesignOrder', async (c) => {
    const account = c.get('account')
    const projectTeamId = projectGroupOf(account)
    if (!projectTeamId) return refuse(c, '当前操作没有权限', 403)
    const sent = await body<SentOrder>(c)
    const refused = refusal(sent)
    if (refused) return refuse(c, refused)
    // Taken anew here; the code that `buildOrderCode` answered earlier is not read from the form.
    const id = nextId(designOrders)
    designOrders.unshift({
      ...stored(sent),
      id,
      code: codeOf(id),
      projectTeamId,
      createBy: account.user.nickName,
      createTime: now(),
      receiveTime: '',
      startDesignTime: '',
      predictCompleteTime: '',
      actualCompleteTime: '',
      designStartDesignTime: '',
      designPredictCompleteTime: '',
      chargebackStatus: '',
      isComplaint: '0',
      isEvaluate: '0',
      billType: '1',
    })
    return ok(c)
  })

  app.post('/design/app/order/editOrder', async (c: Call) => {
    const sent = await body<SentOrder>(c)
    const order = designOrders.find(({ id }) => id === Number(sent.id))
    if (!order || !isOrderedBy(order, c.get('account'))) return refuse(c, '设计订单不存在')
    if (order.status !== '0') return refuse(c, '设计订单已下单，不能修改')
    const refused = refusal(sent)
    if (refused) return refuse(c, refused)
    // Changes the order in place, as the other calls hold the same list. Optional fields that the
    // form leaves out fall back to their defaults instead of keeping their old values.
    Object.assign(order, stored(sent))
    return ok(c)
  })
}
