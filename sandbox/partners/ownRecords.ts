/*
 * Builds one reader per kind of registrant, each taking an account and returning that user's own
 * record or undefined. The row is found by user id, covered with changes still undecided,
 * completed by `customerRecord` or `partnerRecord`, and then given the form's field names on top.
 */
import type { Account } from '../accounts'
import type { StoredRecord } from '../records'
import type { StandIn } from '../standIn'
import { cityNames } from './audits'
import { partnerRecord, type AnyPartner } from './contractors'
import { customerRecord } from './customers'
import { asRegistered, customerOf } from './partners'

/** The personal centre sorts providers by the dictionary `bus_service_category`. */
const serviceCategories: Record<number, number> = { 11: 1, 12: 2 }

/** What customers and partners have registered with, by kind, under the names of the personal centre's older form. */
export function ownRecords(standIn: StandIn) {
  const { providers, suppliers, workers } = standIn.partners

  // `named` gets the finished record, and its fields are spread last, so they replace fields of
  // the same name. A provider with `type1` 11 has `serviceCategory` '111,112,113' from the sample,
  // but 1 in the result.
  const ofPartner = (rows: AnyPartner[], named: (record: StoredRecord) => object) => (account: Account) => {
    const partner = rows.find(({ userId }) => userId === account.user.userId)
    if (!partner) return
    const record = partnerRecord(standIn, asRegistered(standIn, partner))
    return { ...record, ...named(record) }
  }
  // Shared by providers and suppliers; workers keep their cities in `emphasisDeptId` instead.
  const company = (record: StoredRecord) => ({
    city: cityNames(record.serviceRegion),
    contactsName: record.baileeName,
    contactsPhone: record.baileePhone,
    contactsEmail: record.baileeMailbox,
  })

  return {
    Customer(account: Account) {
      const customer = customerOf(standIn, account)
      // Partners and staff have no customer row and get undefined.
      if (!customer) return
      const record = customerRecord(standIn, asRegistered(standIn, customer))
      return {
        ...record,
        customerName: record.companyName,
        city: cityNames(record.serviceRegion),
        contactsDepartment: record.dept.deptName,
      }
    },
    ServiceProvider: ofPartner(providers, (record) => ({
      ...company(record),
      serviceName: record.companyName,
      serviceCategory: serviceCategories[Number(record.type1)],
      servicePhone: record.fixedTelephone ?? record.businessPhone,
      serviceEmail: record.email,
    })),
    Supplier: ofPartner(suppliers, (record) => ({ ...company(record), supplierName: record.companyName })),
    Worker: ofPartner(workers, ({ emphasisDeptId, categoryName, idNo, workTypeUrl }) => ({
      city: cityNames(emphasisDeptId),
      expertise: categoryName,
      certificate: workTypeUrl,
      // The last digit but one of an identity card is odd for men, who are 0 here.
      sex: idNo ? 1 - (Number(String(idNo).at(-2)) % 2) : undefined,
    })),
  }
}
