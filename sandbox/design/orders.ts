import { userIdOf } from '../accounts'
import { table } from '../table'

/** What a project group has a designer draw. */
export interface DesignOrder {
  id: number
  code: string
  name: string
  /** "1" normal, "2" urgent. */
  type: string
  /** "5" closed. */
  status: string
  totalPrice: number
  /** The project group. */
  projectTeamId: number
  designUserId: number
  receiveTime: string
  actualCompleteTime: string
  /** "1" not billed yet, "2" in a bill, "3" paid. */
  billType: string
}

/** The last digit of the later ones is the state of their bill. */
export const createDesignOrders = (): DesignOrder[] =>
  table<{ id: number; name: string; totalPrice: number; receiveTime: string; actualCompleteTime: string }>(`
    id   | name             | totalPrice | receiveTime         | actualCompleteTime
    3005 | 前台接待区效果图 | 3600       | 2026-12-07 09:20:00 | 2026-12-18 17:10:00
    3010 | 茶水间平面图     | 1800       | 2026-11-02 10:05:00 | 2026-11-09 16:40:00
    3011 | 培训室效果图     | 4200       | 2026-11-03 13:30:00 | 2026-11-13 18:05:00
    3012 | 走廊灯光图       | 2600       | 2026-11-05 09:45:00 | 2026-11-12 15:25:00
    3013 | 会议室效果图     | 3900       | 2026-10-19 11:10:00 | 2026-10-29 17:50:00
    3014 | 展厅平面图       | 5200       | 2026-10-12 14:00:00 | 2026-10-27 16:15:00
    3015 | 大堂效果图       | 6800       | 2026-09-07 10:30:00 | 2026-09-25 18:20:00
    3016 | 导视系统图       | 2200       | 2026-11-16 15:20:00 | 2026-11-24 11:35:00`).map((order) => ({
    ...order,
    ...{ code: `SJ2026${order.id}`, type: order.id % 3 ? '1' : '2', status: '5' },
    ...{ projectTeamId: 201, designUserId: userIdOf('design') },
    billType: order.id === 3005 ? '1' : order.id === 3015 ? '3' : '2',
  }))
