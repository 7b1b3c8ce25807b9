/** One user for each role; the account name is the role's key. */
export interface Account {
  password: string
  user: {
    userId: number
    userName: string
    nickName: string
    phonenumber: string
    avatar: string
    email: string
  }
  roles: string[]
  permissions: string[]
  userExtend: {
    userId: number
    isRegister: string
    registerRoleId?: number
    integralScore: number
    creditScore: number
    integratedServiceScore: number
    address: string
  }
}

const registration = { customer: 7, service: 8, supplier: 9, worker: 12 }

interface Person {
  nickName: string
  roles: string[]
  permissions?: string[]
  isRegister?: string
  kind?: keyof typeof registration
}

const staff = ['spot:spotorder:superior', 'spot:spotorder:superior:evaluate', 'spot:spotordernodecontrol:add']
const partner = ['sopt:view:xy']

const people: Record<string, Person> = {
  customer: { nickName: '林晓岚', roles: ['customer'], kind: 'customer' },
  customer_check: { nickName: '赵启明', roles: ['customer'], isRegister: '1', kind: 'customer' },
  customer_new: { nickName: '周蔓', roles: ['customer'], isRegister: '1', kind: 'customer' },
  newcomer: { nickName: '新用户', roles: [], isRegister: '0' },
  customer_service: { nickName: '陈思', roles: ['customer_service'], permissions: staff },
  region: { nickName: '吴建国', roles: ['region'], permissions: staff },
  area: { nickName: '郑海涛', roles: ['area'], permissions: staff },
  project: { nickName: '孙立群', roles: ['project'], permissions: staff },
  deputy_manager: { nickName: '何文静', roles: ['deputy_manager'], permissions: staff },
  finance_affairs: { nickName: '钱敏', roles: ['finance_affairs'] },
  new_media: { nickName: '沈悦', roles: ['new_media'] },
  design: { nickName: '顾言', roles: ['design'] },
  service: { nickName: '安达机电', roles: ['service'], permissions: partner, kind: 'service' },
  supplier_max: { nickName: '恒信建材', roles: ['supplier_max'], permissions: partner, kind: 'supplier' },
  common_worker: { nickName: '马师傅', roles: ['common_worker'], permissions: partner, kind: 'worker' },
  worker_new: {
    nickName: '田师傅',
    roles: ['common_worker'],
    permissions: partner,
    isRegister: '0',
    kind: 'worker',
  },
}

export const demoPassword = 'demo'

export const createAccounts = (): Account[] =>
  Object.entries(people).map(
    ([userName, { nickName, roles, permissions = [], isRegister = '3', kind }], index) => ({
      password: demoPassword,
      user: {
        userId: 101 + index,
        userName,
        nickName,
        phonenumber: String(13800000101 + index),
        avatar: '',
        email: `${userName}@example.com`,
      },
      roles,
      permissions,
      userExtend: {
        userId: 101 + index,
        isRegister,
        registerRoleId: kind && registration[kind],
        integralScore: roles.length ? 1280 + index * 35.5 : 0,
        creditScore: roles.length ? 96.5 : 0,
        integratedServiceScore: roles.length ? 92 : 0,
        address: '上海市浦东新区世纪大道100号',
      },
    }),
  )
