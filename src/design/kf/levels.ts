import type { KfMessage } from '@/api/kfMessageManagementApi'
import { checkRole } from '@/store/user'
import { sameCode } from '@/utils/json'

/** Who answers a message in turn: each from the status `waiting`, and with the reply it moves one further. */
export const levels = [
  { key: 'xmz', name: '项目组', role: 'project', after: ['1', '2'], waiting: 3 },
  { key: 'qyjl', name: '区域经理', role: 'area', after: ['4'], waiting: 5 },
  { key: 'dqjl', name: '大区经理', role: 'region', after: ['6'], waiting: 7 },
  { key: 'fz', name: '副总', role: 'deputy_manager', after: ['8'], waiting: 9 },
] as const

type Level = (typeof levels)[number]

/** Whether the message waits for the reply that the signed-in user can write. */
export const isOwnTurn = ({ kfStatus }: Partial<KfMessage>, { role, waiting }: Level) =>
  sameCode(kfStatus, waiting) && checkRole([role])

/** Whether the next step of the message is the signed-in user's: customer service goes on once nobody else is asked. */
export const waitsForUser = (message: KfMessage) =>
  checkRole(['customer_service'])
    ? !sameCode(message.kfStatus, 11) && !levels.some(({ waiting }) => sameCode(message.kfStatus, waiting))
    : levels.some((level) => isOwnTurn(message, level))
