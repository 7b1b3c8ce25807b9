/*
 * Defines what a design order is, makes the sample orders and answers whose an order is. An order
 * is stored with bare ids; `designOrderRecord` looks up the names each time it is answered, so
 * they follow a change of designer at once. Rights rest on two links: `projectTeamId` for those
 * who ordered, `designUserId` for the one who draws. The samples are built from a table of what
 * differs, and the rest is derived from the id, so a new row has to fit the conditions on ids
 * below it.
 */
import { userIdOf, type Account } from '../accounts'
import { departmentOf, isOfGroup, staffOf } from '../departments'
import { personOf, type StandIn } from '../standIn'
import { table } from '../table'
import { costsOf, firstLevelOf, materialsOf, optionNamed, services, type Cost } from './catalogue'

/** A chosen option as it was priced; its figures are those of the order's own tier. */
export interface StoredOption {
  id: number
  oneLvId: number
  name: string
  /**
   * Kept as text and turned into a number only to find the rates that cover it.
   */
  area: string
  price: number
  data: object[]
  /**
   * For an order saved through the form, only the rates whose range holds `area`; it is empty if
   * none does.
   */
  busDesignCategoryCostList: Partial<Cost>[]
}

/**
 * Either time may be empty, as the form's services are kept as soon as one of the two is given.
 */
export interface StoredService {
  serviceMoreId: number
  startTime: string
  endTime: string
}

/** What a project group has a designer draw. */
export interface DesignOrder {
  id: number
  code: string
  name: string
  address: string
  buildContent: string
  mainData: string
  /** "1" normal, "2" urgent. */
  type: string
  /** "0" saved, "1" placed, "2" to be returned, "3" in design, "4" delivered, "5" closed, "6" dates proposed. */
  status: string
  totalPrice: number
  designedList: StoredOption[]
  busDesignOrderServiceMoreList: StoredService[]
  /** The project group. */
  projectTeamId: number
  /**
   * A nickname for display; rights go by `projectTeamId`.
   */
  createBy: string
  /** Nobody before it is dispatched and after it was returned. */
  designUserId?: number
  /** "1" not returned, "2" in review, "3" refused, "4" returned; nothing before it is dispatched. */
  chargebackStatus: string
  isComplaint: string
  isEvaluate: string
  createTime: string
  /**
   * Empty while the order is only saved, and set by the save that places it.
   */
  orderTime: string
  receiveTime: string
  startDesignTime: string
  expectCompleteTime: string
  predictCompleteTime: string
  actualCompleteTime: string
  /** What the designer proposes. */
  designStartDesignTime: string
  designPredictCompleteTime: string
  /** "1" not billed yet, "2" in a bill, "3" paid. */
  billType: string
}

/** A sample's option at the rate that gives the order's price. */
function sampleOption(optionId: number, price: number, isUrgent: boolean): StoredOption {
  // Takes the second of the option's rates for its range and period but replaces its costs, so
  // that cost times period gives the price back. A normal order at 1400 with a period of 4 would
  // get a cost of 350 and an urgent cost of 525; for an urgent order both are the same, since its
  // price is already the urgent one.
  const { startArea, endArea, period } = costsOf(optionId)[1]!
  // Picked by the material's field type: "1" gets the picture, "3" the sentence and "4" the last,
  // while "2" is answered with a style. A type beyond these would leave `url` undefined.
  const answers = ['/files/sample/case-open-office.svg', '容纳 20 人，预留投影和储物', '']
  return {
    id: optionId,
    oneLvId: firstLevelOf(optionId)!,
    name: optionNamed(optionId)!.name,
    area: '120',
    price,
    data: materialsOf(optionId).map((material) => ({
      ...material,
      url: material.fieldType === '2' ? '现代简约' : answers[['1', '3', '4'].indexOf(material.fieldType)],
    })),
    busDesignCategoryCostList: [
      { startArea, endArea, period, cost: price / period, ugtCost: (price * (isUrgent ? 1 : 1.5)) / period },
    ],
  }
}

/**
 * A row of the table below. `id`, `option` and `totalPrice` have to arrive as numbers, because
 * they are calculated with or compared strictly; `status` is turned into text afterwards.
 */
interface Sample {
  id: number
  name: string
  status: string
  option: number
  totalPrice: number
  orderTime: string
  receiveTime: string
  startDesignTime: string
  predictCompleteTime: string
  actualCompleteTime: string
}

/**
 * Makes 3000, 3003, 3006, 3012 and 3015 urgent, which sets both their type and their prices.
 */
const isUrgent = (id: number) => id % 3 === 0
/**
 * The visits below name service 1, so that has to be the first of `services` for price and name to
 * belong together.
 */
const visitPrice = (id: number) => services[0]![isUrgent(id) ? 'ugtPrice' : 'price']

/**
 * Spread before the row, so that a cell that the row has wins.
 */
const unplaced = { orderTime: '', receiveTime: '', startDesignTime: '', predictCompleteTime: '' }

/** 3000 to 3006 end in their state, 3010 to 3016 in that of their bill. */
export const createDesignOrders = (): DesignOrder[] =>
  table<Sample>(`
    id   | name             | status | option | totalPrice | orderTime           | receiveTime         | startDesignTime | predictCompleteTime | actualCompleteTime
    3000 | 茶歇区平面图     | 0      | 111    | 2700       |                     |                     |                 |                     |
    3001 | 电梯厅效果图     | 1      | 121    | 1400       | 2026-12-21 10:15:00 |                     |                 |                     |
    3002 | 机房空调风管图   | 2      | 212    | 1960       | 2026-12-18 09:30:00 |                     |                 |                     |
    3003 | 电话间照明图     | 3      | 211    | 2940       | 2026-12-14 11:20:00 | 2026-12-15 09:10:00 | 2026-12-22      | 2026-12-29          |
    3004 | 大会议室系统图   | 4      | 311    | 2360       | 2026-12-09 14:40:00 | 2026-12-10 10:00:00 | 2026-12-14      | 2026-12-23          |
    3005 | 前台接待区效果图 | 5      | 121    | 3600       | 2026-12-04 15:10:00 | 2026-12-07 09:20:00 | 2026-12-08      | 2026-12-18          | 2026-12-18 17:10:00
    3006 | 园区导视效果图   | 6      | 122    | 2100       | 2026-12-22 16:05:00 | 2026-12-23 09:40:00 |                 |                     |
    3007 | 门厅门禁监控图   | 1      | 312    | 1960       | 2026-12-23 13:25:00 |                     |                 |                     |
    3010 | 茶水间平面图     | 5      | 111    | 1800       | 2026-10-30 10:00:00 | 2026-11-02 10:05:00 | 2026-11-03      | 2026-11-09          | 2026-11-09 16:40:00
    3011 | 培训室效果图     | 5      | 121    | 4200       | 2026-10-30 14:20:00 | 2026-11-03 13:30:00 | 2026-11-04      | 2026-11-13          | 2026-11-13 18:05:00
    3012 | 走廊灯光图       | 5      | 211    | 2600       | 2026-11-04 09:00:00 | 2026-11-05 09:45:00 | 2026-11-06      | 2026-11-12          | 2026-11-12 15:25:00
    3013 | 会议室效果图     | 5      | 121    | 3900       | 2026-10-16 17:30:00 | 2026-10-19 11:10:00 | 2026-10-20      | 2026-10-30          | 2026-10-29 17:50:00
    3014 | 展厅平面图       | 5      | 111    | 5200       | 2026-10-10 09:15:00 | 2026-10-12 14:00:00 | 2026-10-13      | 2026-10-27          | 2026-10-27 16:15:00
    3015 | 大堂效果图       | 5      | 121    | 6800       | 2026-09-04 11:00:00 | 2026-09-07 10:30:00 | 2026-09-08      | 2026-09-25          | 2026-09-25 18:20:00
    3016 | 导视系统图       | 5      | 122    | 2200       | 2026-11-13 16:45:00 | 2026-11-16 15:20:00 | 2026-11-17      | 2026-11-24          | 2026-11-24 11:35:00`).map(
    ({ option, status, ...order }) => {
      const { id, totalPrice, orderTime } = order
      // 3000 is not placed yet and 3001 was returned, so neither has a designer. This has to agree
      // with the first dispatches and returns in `dispatch.ts`.
      const isDispatched = ![3000, 3001].includes(id)
      // A day of measuring on site.
      const visits = [3000, 3004].includes(id)
        ? [{ serviceMoreId: 1, startTime: '2026-12-28', endTime: '2026-12-28' }]
        : []
      // The option's price is what the total leaves after the visit: 3000 takes the urgent visit
      // price off 2700, 3004 the normal one off 2360, and the others give the option the whole
      // total. Bills go by id as well: below 3010 there is none, 3015 is paid, and the rest are in
      // a bill. 3006 alone has proposed dates that differ from its agreed ones, which are still
      // empty.
      return {
        ...unplaced,
        ...order,
        code: codeOf(id),
        type: isUrgent(id) ? '2' : '1',
        status: String(status),
        address: '上海市浦东新区世纪大道100号',
        buildContent: '吊顶、墙面与灯具更新，保留现有隔断。',
        mainData: '面积 120 平方米，层高 3.2 米，梁下净高 2.7 米。',
        designedList: [sampleOption(option, totalPrice - visits.length * visitPrice(id), isUrgent(id))],
        busDesignOrderServiceMoreList: visits,
        projectTeamId: 201,
        createBy: '孙立群',
        createTime: orderTime || '2026-12-24 17:30:00',
        designUserId: isDispatched ? userIdOf('design') : undefined,
        chargebackStatus: { 3000: '', 3001: '4', 3002: '2', 3003: '3' }[id] ?? '1',
        isComplaint: id === 3013 ? '1' : '0',
        isEvaluate: id > 3010 ? '1' : '0',
        expectCompleteTime: (order.actualCompleteTime || '2026-12-31').slice(0, 10),
        designStartDesignTime: id === 3006 ? '2026-12-28' : order.startDesignTime,
        designPredictCompleteTime: id === 3006 ? '2026-12-31' : order.predictCompleteTime,
        billType: id === 3015 ? '3' : id < 3010 ? '1' : '2',
      }
    },
  )

/**
 * Order 3001 becomes "SJ20263001". The year is fixed text, so codes differ only by id.
 */
export const codeOf = (id: number) => `SJ2026${id}`

/**
 * The project group counts as the area and its parent department as the region, which is how the
 * region's accounts reach the orders of the groups below them.
 */
const groupOf = ({ projectTeamId }: DesignOrder) => ({
  areaDeptId: projectTeamId,
  regionDeptId: departmentOf(projectTeamId)?.parentId,
})

/** Whether an order was made by the user's project group or region. */
export const isOrderedBy = (order: DesignOrder, account: Account) => isOfGroup(groupOf(order), account)

/**
 * Stays true while a return is in review, as the designer is taken off only when it is agreed. An
 * order without a designer is drawn by nobody.
 */
export const isDrawnBy = (order: DesignOrder, { user }: Account) => order.designUserId === user.userId

/** The order as the server answers it, with the people that it names. */
export function designOrderRecord(standIn: StandIn, order: DesignOrder) {
  // The first of the group's staff stands for it. If there is none, name and number stay undefined
  // and the record is still answered.
  const contact = personOf(standIn, staffOf(standIn.accounts, order.projectTeamId)[0]?.userId)?.user
  return {
    ...order,
    projectTeamName: departmentOf(order.projectTeamId)?.deptName,
    projectContactName: contact?.nickName,
    projectContactTel: contact?.phonenumber,
    designUserName: personOf(standIn, order.designUserId)?.user.nickName,
    categoryName: order.designedList.map(({ name }) => name).join('、'),
    serviceName: order.busDesignOrderServiceMoreList
      .map(({ serviceMoreId }) => services.find(({ id }) => id === serviceMoreId)?.name)
      .join('、'),
  }
}
