import type { Partners } from './partners'

const licence = '/files/sample/licence.svg'
const portrait = '/files/sample/identity-card.svg'
const emblem = '/files/sample/identity-card-back.svg'
const authority = '/files/sample/power-of-attorney.svg'

const bank = { bankName: '建设银行上海分行', bankCard: '3105016136000012345' }

/** A number in the form of an identity card's, another one for each user. */
const idNumberOf = (userId: number, birthday: string) => `310115${birthday}${String(userId).padStart(4, '0')}`

const ofCompany = ({ userId }: { userId: number }) => ({
  ...bank,
  zizhiZhengshuUrl: licence,
  businessEntityCode: idNumberOf(userId, '19790308'),
  businessEntityCodeUrl: portrait,
  authBookUrl: authority,
  baileeCode: idNumberOf(userId, '19860917'),
  baileeCodeUrl: portrait,
  baileePosition: '项目经理',
  licenceOpenUrl: licence,
})

/** Gives the people of the sample all that they had to hand in with their registration. */
export function handInPapers({ customers, providers, suppliers, workers }: Partners) {
  for (const customer of customers.filter(({ companyCode }) => companyCode))
    Object.assign(customer, {
      businessLicenseUrl: licence,
      wts: authority,
      baileeCode: idNumberOf(customer.userId, '19880715'),
      baileeCodeUrl1: portrait,
      baileeCodeUrl2: emblem,
    })
  for (const provider of providers)
    Object.assign(provider, ofCompany(provider), {
      businessLicenseUrl: licence,
      zizhiName: '建筑业企业资质证书',
      fixedTelephone: '021-58001234',
    })
  for (const supplier of suppliers)
    Object.assign(supplier, ofCompany(supplier), { businessLicense: licence, authDealerUrl: licence })
  // A worker without an identity card has not completed the profile.
  for (const worker of workers.filter(({ idNo }) => idNo))
    Object.assign(worker, bank, {
      idNoUrl1: portrait,
      idNoUrl2: emblem,
      workTypeUrl: licence,
      zhimaCreditUrl: licence,
      certificateStart: '2024-05-01',
      certificateEnd: '2027-04-30',
      contactName: `${worker.workerName.slice(0, 1)}建平`,
    })
}
