import { readCalls } from '../records'
import { ok, type StandIn } from '../standIn'
import { maintenanceRecord, seesMaintenance, type Maintenance } from './maintenance'
import { penaltyBillCalls } from './penaltyBills'

export function addOperations(standIn: StandIn) {
  const join = (maintenance: Maintenance) => maintenanceRecord(standIn, maintenance)
  const { visible } = readCalls(standIn, '/opproduct/ordermaintenance', standIn.maintenances, {
    owns: (maintenance, account) => seesMaintenance(standIn, maintenance, account),
    join,
  })
  // What has been dispatched is not offered again.
  standIn.app.get('/opproduct/ordermaintenance/listAll', (c) => {
    const rows = visible(c).filter(({ status }) => status === '1')
    return ok(c, { rows: rows.map(join), total: rows.length })
  })
  penaltyBillCalls(standIn)
}
