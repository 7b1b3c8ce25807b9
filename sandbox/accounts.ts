/*
 * Builds the sample people of the server: accounts that can sign in, and others whom records
 * merely name. Both come from short profiles, and the position in the list decides the user id,
 * the phone number and the scores. Other sample data finds a person's id by name, which works
 * because the lookup counts positions the same way as the creation does. Roles decide the
 * permissions and whether somebody counts as staff.
 */
import { randomUUID } from 'node:crypto'

/** Whoever records can name, with or without an account here. */
export interface Person {
  user: {
    userId: number
    userName: string
    nickName: string
    phonenumber: string
    avatar: string
    email: string
  }
  userExtend: {
    userId: number
    /** "0" not registered, "1" without certified company, "2" waiting for the audit, "3" registered. */
    isRegister: string
    /**
     * Missing for people without a kind, such as staff and newcomers.
     */
    registerRoleId?: number
    integralScore: number
    creditScore: number
    integratedServiceScore: number
    address: string
  }
}

/** One user for each role; the account name is the role's key. */
export interface Account extends Person {
  password: string
  roles: string[]
}

/**
 * The same ids that the registration calls store: a worker gets 12 in both places.
 */
const registration = { customer: 7, service: 8, supplier: 9, worker: 12 }

/**
 * Just what differs from the defaults: without a state somebody counts as registered ("3"), and
 * without an address they get a shared one.
 */
interface Profile {
  nickName: string
  isRegister?: string
  kind?: keyof typeof registration
  address?: string
}

/**
 * The key becomes the user name and its position the id, so an entry put in the middle shifts the
 * ids of all that follow. `customer` is 101 and `region`, the sixth, is 106.
 */
const people: Record<string, Profile & { roles: string[] }> = {
  customer: { nickName: '林晓岚', roles: ['customer'], kind: 'customer' },
  customer_check: {
    nickName: '赵启明',
    roles: ['customer'],
    isRegister: '2',
    kind: 'customer',
    address: '苏州市工业园区星海街200号',
  },
  customer_new: {
    nickName: '周蔓',
    roles: ['customer'],
    isRegister: '1',
    kind: 'customer',
    address: '杭州市西湖区文三路300号',
  },
  newcomer: { nickName: '新用户', roles: [], isRegister: '0' },
  customer_service: { nickName: '陈思', roles: ['customer_service', 'shouhoukefu'] },
  region: { nickName: '吴建国', roles: ['region'] },
  area: { nickName: '郑海涛', roles: ['area'] },
  project: { nickName: '孙立群', roles: ['project'] },
  deputy_manager: { nickName: '何文静', roles: ['deputy_manager'] },
  finance_affairs: { nickName: '钱敏', roles: ['finance_affairs'] },
  new_media: { nickName: '沈悦', roles: ['new_media'] },
  design: { nickName: '顾言', roles: ['design'] },
  service: { nickName: '安达机电', roles: ['service'], kind: 'service' },
  supplier_max: { nickName: '恒信建材', roles: ['supplier_max'], kind: 'supplier' },
  common_worker: { nickName: '马师傅', roles: ['common_worker'], kind: 'worker' },
  worker_new: { nickName: '田师傅', roles: ['common_worker'], isRegister: '0', kind: 'worker' },
}

/** Colleagues, customers and partners who cannot sign in here. New ones go to the end: the order gives the ids. */
const others: Profile[] = [
  { nickName: '唐蕾', kind: 'customer' },
  { nickName: '方志明', kind: 'customer' },
  { nickName: '韩松', kind: 'customer' },
  { nickName: '宏泰机电', kind: 'service' },
  { nickName: '申达工程', kind: 'service', isRegister: '2' },
  { nickName: '明朗照明', kind: 'supplier' },
  { nickName: '顺成五金', kind: 'supplier', isRegister: '2' },
  { nickName: '周师傅', kind: 'worker' },
  { nickName: '秦师傅', kind: 'worker', isRegister: '2' },
  ...['陆宁', '许倩', '罗成', '蒋薇', '梁志远', '叶子航', '黄嘉怡', '潘俊', '杜鹏', '于晓彤'].map(
    (nickName) => ({ nickName }),
  ),
]

/**
 * Building blocks for the table below; a change here reaches each role that spreads or names the
 * list.
 */
const siteStaff = [
  'spot:spotorder:superior',
  'spot:spotorder:superior:evaluate',
  'spot:spotordernodecontrol:add',
]
const projectGroup = [...siteStaff, 'bid:bidorder:add', 'sopt:plan:add', 'opproduct:oporder:edit']
/**
 * Shared by the three kinds of partner: service, supplier and worker.
 */
const partner = 'sopt:view:xy'

/**
 * Keyed by role. A role without an entry, such as `finance_affairs`, adds no permissions and
 * causes no error.
 */
const permissions: Record<string, string[]> = {
  customer: [
    'opproduct:oporder:kh',
    'spot:spotorder:superior',
    'spot:spotorder:superior:evaluate',
    'contract:databoard:kh',
  ],
  customer_service: siteStaff,
  project: [...projectGroup, 'contract:databoard:xmz'],
  area: [...projectGroup, 'contract:databoard:qyjl'],
  region: [...siteStaff, 'contract:databoard:dqjl'],
  deputy_manager: [...siteStaff, 'contract:databoard:fz'],
  design: ['design:designorderaccount:add'],
  service: [partner, 'contract:databoard:fws'],
  supplier_max: [partner, 'contract:databoard:gys'],
  common_worker: [partner, 'contract:databoard:sf'],
}

/** What the roles allow, also those that somebody has got later. */
export const permissionsOf = ({ roles }: Account) => [
  ...new Set(roles.flatMap((role) => permissions[role] ?? [])),
]

/**
 * One of these roles is enough to make somebody an outsider, even beside a staff role. An account
 * without roles is not staff either.
 */
const outsiders = ['customer', 'service', 'supplier_max', 'common_worker']

/** Whether somebody works for the platform itself. */
export const isStaff = ({ roles }: Account) =>
  roles.length > 0 && !roles.some((role) => outsiders.includes(role))

/** Whether somebody works in a project group, which its area manager leads. */
export const isOfProjectGroups = ({ roles }: Account) => roles.includes('project') || roles.includes('area')

const demoPassword = 'demo'

/**
 * Zero scores come first so that the given ones replace them; an empty object leaves all three at
 * zero. The role id follows from the kind: a supplier gets 9, somebody without a kind gets
 * undefined.
 */
const extensionOf = (userId: number, { kind, isRegister = '3', address }: Profile, scores: object) => ({
  userId,
  isRegister,
  registerRoleId: kind && registration[kind],
  integralScore: 0,
  creditScore: 0,
  integratedServiceScore: 0,
  ...scores,
  address: address ?? '上海市浦东新区世纪大道100号',
})

const firstAccount = 101
/**
 * Far above the first account id, which leaves room for newcomers, whose ids count on from the
 * highest account.
 */
const firstOther = 951

/**
 * Each call builds new objects and copies the roles, so changes to an account do not reach the
 * profiles above.
 */
export const createAccounts = (): Account[] =>
  Object.entries(people).map(([userName, { roles, ...profile }], index) => {
    const userId = firstAccount + index
    // The points differ by position: `region` at index 5 gets 1280 + 5 * 35.5 = 1457.5. Accounts
    // without roles keep zeros.
    const scores = { integralScore: 1280 + index * 35.5, creditScore: 96.5, integratedServiceScore: 92 }
    return {
      password: demoPassword,
      user: {
        userId,
        userName,
        nickName: profile.nickName,
        phonenumber: String(13800000101 + index),
        avatar: '',
        email: `${userName}@example.com`,
      },
      roles: [...roles],
      userExtend: extensionOf(userId, profile, roles.length ? scores : {}),
    }
  })

/** Whoever signs in with a new phone number. */
export const createNewcomer = (userId: number, phonenumber: string): Account => ({
  password: randomUUID(),
  user: {
    userId,
    userName: phonenumber,
    nickName: `用户${phonenumber.slice(-4)}`,
    phonenumber,
    avatar: '',
    email: '',
  },
  roles: [],
  userExtend: extensionOf(userId, people.newcomer!, {}),
})

/** The user id by account name, or by the name of somebody without an account. */
export function userIdOf(name: string) {
  const index = Object.keys(people).indexOf(name)
  // Account names are tried first. `userIdOf('region')` gives 101 + 5 = 106, and `userIdOf('韩松')`,
  // third among the others, gives 951 + 2 = 953. A name in neither list raises no error but gives
  // 950, so the spelling must match exactly.
  return index < 0 ? firstOther + others.findIndex(({ nickName }) => nickName === name) : firstAccount + index
}

/**
 * These people have neither password nor roles, so they belong in a list apart from the accounts.
 */
export const createOthers = (): Person[] =>
  others.map((profile, index) => {
    const userId = firstOther + index
    // Falls with the position: index 2 gets 860 - 25 = 835 points and a credit score of 92.
    const scores = { integralScore: 860 - index * 12.5, creditScore: 94 - index, integratedServiceScore: 90 }
    return {
      user: {
        userId,
        userName: `user${userId}`,
        nickName: profile.nickName,
        phonenumber: String(13817250000 + userId),
        avatar: '',
        email: `user${userId}@example.com`,
      },
      userExtend: extensionOf(userId, profile, scores),
    }
  })
