import type { Account } from '../accounts'
import { departmentOf, staffOf } from '../departments'
import { customerOrderNamed, customerOrderRecord } from '../contracts/orders'
import { orderNamed } from '../mall/orders'
import { cents, total } from '../money'
import { customerRecord } from '../partners/customers'
import { customerNamed, customerOf } from '../partners/partners'
import type { Works } from '../site/spotOrders'
import { nextId, personOf, same, today, type StandIn } from '../standIn'
import { table } from '../table'
import { selectionsFor, type Selections } from './controls'

/** The project group that a record belongs to, and its region. */
interface Departments {
  regionDeptId?: number
  areaDeptId?: number
}

export interface Project extends Required<Departments> {
  projectId: number
  projectCode: string
  projectName: string
  /** "0" repair, "1" renovation. */
  projectType: '0' | '1'
  /** "1" new work, "2" a change of the main project's. */
  projectList: '1' | '2'
  mainProjectId?: number
  /** How far the orders on site were when a change left something out. */
  takenFrom?: Works
  /** The customer's order number. */
  orderCode: string
  orderType: string
  customerId: number
  directorId: number
  address: string
  contractAmount: number
  /** What of it is tax, in percent of the price without. */
  taxRate: number
  startTime: string
  endTime: string
  /** In months. */
  warrantyPeriod: number
  /** The work: "7" being set up, "0" to start, "1" on site, "2" finished. */
  status: string
  /** The way of a finished renovation to after-sales service, from "0" to "7". */
  state: string
  /** Who shall look after it from then on. */
  handover?: Required<Departments> & { directorId: number }
  selections: Selections
  /** What it was ordered with: an inquiry, or an order of the mall. */
  inquiryId?: number
  opOrderId?: number
  /** Which of the order's addresses it serves. */
  opOrderSubId?: number
}

/** What a project starts from; the rest follows. */
export type NewProject = Pick<
  Project,
  | 'projectName'
  | 'projectType'
  | 'customerId'
  | 'regionDeptId'
  | 'areaDeptId'
  | 'directorId'
  | 'address'
  | 'contractAmount'
  | 'startTime'
  | 'endTime'
> &
  Partial<Project>

function complete(project: NewProject & { projectId: number }): Project {
  const { projectId, projectType, startTime } = project
  const number = startTime.slice(0, 4) + String(projectId).padStart(4, '0')
  return {
    projectCode: (projectType === '0' ? 'WX' : 'GC') + number,
    projectList: '1',
    orderCode: `KH${number}`,
    orderType: project.projectList ?? '1',
    // Goods come with theirs.
    warrantyPeriod: projectType === '0' && !project.opOrderId ? 6 : 24,
    taxRate: 9,
    status: '0',
    state: '',
    selections: selectionsFor(project),
    ...project,
  }
}

/** Adds a project to dispatch; with `status` "7" it is one that still has to be agreed to. */
export function createProject({ projects }: StandIn, project: NewProject) {
  const created = complete({
    ...project,
    projectId: nextId(projects, 'projectId'),
  })
  projects.unshift(created)
  return created
}

interface Sample {
  projectId: number
  projectName: string
  contractAmount: number
  status: number
  state: number | ''
  startTime: string
  endTime: string
}

const renovations = table<Sample>(`
  projectId | projectName        | contractAmount | status | state | startTime  | endTime
  401       | 开放办公区焕新     | 179585         | 7      |       | 2027-01-08 | 2027-03-05
  402       | 泵房改造           | 82622          | 0      |       | 2027-01-05 | 2027-02-03
  403       | 货梯厅翻新         | 58600          | 0      |       | 2027-01-04 | 2027-01-28
  404       | 培训教室改造       | 126800         | 0      |       | 2027-01-06 | 2027-02-20
  405       | 员工食堂改造       | 238000         | 0      |       | 2027-01-11 | 2027-03-30
  406       | 车库照明改造       | 92400          | 0      |       | 2027-01-07 | 2027-02-08
  407       | 智能会议室         | 164200         | 0      |       | 2027-01-05 | 2027-02-15
  408       | 总部三层改造       | 486000         | 1      |       | 2026-11-02 | 2027-01-29
  409       | 总部三层改造增项   | 38600          | 1      |       | 2026-12-07 | 2027-01-29
  410       | 启明机房整改       | 143500         | 0      |       | 2027-01-12 | 2027-02-26
  420       | 卫生间改造         | 68200          | 2      | 0     | 2026-10-12 | 2026-12-04
  421       | 大堂改造           | 215600         | 2      | 1     | 2026-09-07 | 2026-12-02
  422       | 屋面改造           | 97300          | 2      | 21    | 2026-09-14 | 2026-11-27
  423       | 母婴室改造         | 32800          | 2      | 21    | 2026-10-19 | 2026-11-20
  424       | 展厅改造           | 328000         | 2      | 4     | 2026-08-03 | 2026-11-18
  425       | 档案室改造         | 54700          | 2      | 0     | 2026-10-08 | 2026-11-13
  426       | 健身房改造         | 118900         | 2      | 6     | 2026-08-24 | 2026-11-06
  427       | 外立面改造         | 562000         | 2      | 7     | 2026-06-01 | 2026-10-30
  428       | 会客区改造         | 86400          | 2      | 7     | 2026-07-06 | 2026-09-11
  429       | 旧办公区拆改       | 143200         | 2      | 7     | 2023-03-06 | 2023-05-26`)

const repairs = table<Sample>(`
  projectId | projectName    | contractAmount | status | state | startTime  | endTime
  431       | 消防泵检修     | 4860           | 7      |       | 2026-12-28 | 2026-12-30
  432       | 玻璃门维修     | 2520           | 0      |       | 2026-12-28 | 2026-12-29
  433       | 门禁失灵       | 1760           | 0      |       | 2026-12-28 | 2026-12-29
  434       | 吊顶漏水       | 2380           | 0      |       | 2026-12-28 | 2026-12-30
  435       | 配电箱跳闸     | 2150           | 0      |       | 2026-12-28 | 2026-12-29
  436       | 窗帘电机更换   | 1890           | 0      |       | 2026-12-29 | 2026-12-30
  438       | 冷却塔维修     | 5260           | 2      |       | 2026-11-16 | 2026-11-18
  439       | 地漏疏通       | 1680           | 2      |       | 2025-04-14 | 2025-04-15
  442       | 水龙头更换     | 1720           | 0      |       | 2026-12-25 | 2026-12-28
  443       | 空调异响       | 2260           | 0      |       | 2026-12-25 | 2026-12-28
  444       | 闸机维修       | 3180           | 1      |       | 2026-12-23 | 2026-12-26
  445       | 灯带更换       | 1940           | 0      |       | 2026-12-24 | 2026-12-28
  446       | 监控离线       | 2080           | 0      |       | 2026-12-24 | 2026-12-28
  447       | 插座无电       | 1690           | 0      |       | 2026-12-25 | 2026-12-29
  448       | 风机漏水       | 2616           | 1      |       | 2026-12-24 | 2026-12-26
  449       | 洗手台维修     | 2560           | 2      |       | 2026-12-21 | 2026-12-22
  450       | 地毯起翘       | 1960           | 0      |       | 2026-12-23 | 2026-12-24
  451       | 插座移位       | 1580           | 2      |       | 2026-12-02 | 2026-12-03
  452       | 排风扇更换     | 2040           | 2      |       | 2026-12-03 | 2026-12-04
  453       | 门锁更换       | 1750           | 2      |       | 2026-12-08 | 2026-12-09
  454       | 墙面修补       | 2320           | 2      |       | 2026-12-09 | 2026-12-11
  455       | 摄像机安装     | 3948           | 2      |       | 2026-12-16 | 2026-12-17
  456       | 门禁一体机安装 | 2460           | 2      |       | 2026-12-14 | 2026-12-15`)

const addresses = [
  '上海市浦东新区世纪大道100号晨曦大厦12层',
  '上海市静安区南京西路1266号裙楼3层',
  '上海市徐汇区漕河泾开发区宜山路900号B座',
]

/** Where the samples differ from a new project of the first customer's. */
const particulars: Record<number, Partial<Project>> = {
  401: { inquiryId: 5 },
  402: { inquiryId: 3 },
  409: { projectList: '2', mainProjectId: 408, address: addresses[0] },
  410: { customerId: 602, areaDeptId: 202, address: '上海市闵行区申长路688号5幢' },
  426: { handover: { regionDeptId: 200, areaDeptId: 201, directorId: 108 } },
  // Goods are mounted where they were ordered for.
  432: { opOrderId: 2005, opOrderSubId: 20051, address: addresses[1] },
  448: { opOrderId: 2006, opOrderSubId: 20061, address: addresses[2] },
  449: { opOrderId: 2007, opOrderSubId: 20071, address: addresses[0] },
  455: { opOrderId: 2014, opOrderSubId: 20141, address: addresses[1] },
  456: { opOrderId: 2015, opOrderSubId: 20151, address: addresses[2] },
}

export function createProjects(accounts: Account[]): Project[] {
  const create = (projectType: '0' | '1') => (sample: Sample) => {
    const { projectId, status, state } = sample
    const areaDeptId = particulars[projectId]?.areaDeptId ?? 201
    return complete({
      customerId: 601,
      regionDeptId: 200,
      areaDeptId,
      directorId: staffOf(accounts, areaDeptId)[0]!.userId,
      address: addresses[projectId % addresses.length]!,
      ...sample,
      projectType,
      status: String(status),
      state: String(state),
      ...particulars[projectId],
    })
  }
  return [...renovations.map(create('1')), ...repairs.map(create('0'))]
}

export const projectNamed = ({ projects }: StandIn, projectId: unknown) =>
  projects.find((project) => same(project.projectId, projectId))

/** Whether its set-up has been agreed to; until then it counts nowhere. */
export const isAgreed = ({ status }: Project) => status !== '7'

/** What has been agreed to add to a project, or to leave out, since its work was. */
export const changesOf = ({ projects }: StandIn, { projectId }: Project) =>
  projects.filter((one) => one.mainProjectId === projectId && isAgreed(one))

/** Whether the user is the customer that the project is for. */
export const isOfCustomer = (standIn: StandIn, { customerId }: Project, account: Account) =>
  customerId === customerOf(standIn, account)?.customerId

export function isInWarranty({ endTime, warrantyPeriod }: Project) {
  const end = new Date(endTime)
  end.setUTCMonth(end.getUTCMonth() + warrantyPeriod)
  return end.toISOString().slice(0, 10) > today()
}

export const warrantyDays = ({ warrantyPeriod }: Project) => Math.round((warrantyPeriod * 365) / 12)

/** The project as the server answers it: with its people, and without what was selected for it. */
export function projectRecord(standIn: StandIn, { selections: _selections, handover, ...project }: Project) {
  const director = personOf(standIn, project.directorId)?.user
  const successor = handover && personOf(standIn, handover.directorId)?.user
  const customer = customerRecord(standIn, customerNamed(standIn, project.customerId)!)
  return {
    ...project,
    orderCode: orderNamed(standIn, project.opOrderId)?.code ?? project.orderCode,
    projectAddress: project.address,
    companyName: customer.companyName,
    contactsName: customer.baileeName,
    contactsPhone: customer.baileePhone,
    email: customer.baileeEmail,
    projectGroupName: departmentOf(project.areaDeptId)?.deptName,
    projectDirectorName: director?.nickName,
    projectDirectorPhone: director?.phonenumber,
    projectDirectorEmail: director?.email,
    projectDirectorPost: '项目主管',
    directorUser: successor && { userName: successor.nickName, phonenumber: successor.phonenumber },
    maintenance: isInWarranty(project as Project) ? '1' : '0',
    acceptanceDocuments: '/files/sample/schedule.pdf',
    acceptanceDocumentsModify: project.projectList === '2' ? '/files/sample/schedule.pdf' : '',
    xmzNoticeUrl: project.projectType === '1' ? '/files/sample/quotation.pdf' : '',
    quotationFiles: '/files/sample/quotation.pdf',
    materialRemarks: project.state && '竣工资料已随设备移交物业',
  }
}

/** The versions of a project's cost tree, and those of its changes, which are paid with it. */
const costVersionsOf = (standIn: StandIn, project: Project) =>
  [project, ...changesOf(standIn, project)].flatMap(({ selections }) => selections.nkFeeListVoList)

/** What the planned costs leave of what the customer pays in the end, in percent. */
function plannedMargin(standIn: StandIn, project: Project) {
  const order = customerOrderNamed(standIn, project.projectId)
  const paid = order ? customerOrderRecord(standIn, order).settlementAmount : project.contractAmount
  const planned = total(costVersionsOf(standIn, project).map(({ nkFeeList: [root] }) => root!.priceChange))
  return paid ? cents((100 * (paid - planned)) / paid) : undefined
}

/** The project as its approvers read it: with what it costs, and beside it what was selected for it. */
export function projectSubmission(standIn: StandIn, project: Project) {
  const { contractAmount, taxRate, selections } = project
  return {
    project: {
      ...projectRecord(standIn, project),
      nkTotalPrice: selections.nkFeeList[0]!.price!,
      sjPrice: cents((contractAmount * taxRate) / (100 + taxRate)),
      nkRate: plannedMargin(standIn, project),
    },
    ...selections,
    nkFeeListVoList: costVersionsOf(standIn, project),
  }
}

/** The project with its selections as a text, for the forms that take them over. */
export const projectWithDraft = (standIn: StandIn, project: Project) => ({
  ...projectRecord(standIn, project),
  draftData: JSON.stringify(project.selections),
})
