/*
 * Describes the registration forms as data, so that one form can serve every kind. A `Kind` holds
 * the values to start from, the rows to fill in and the fields that must be complete; `incomplete`
 * checks the entered values against the last of these and answers the names to report, an empty
 * list meaning that nothing is left to do. `stored` leads from a role's number to a key of `kinds`
 * and the path that goes with it, and two roles may share both, as 9 and 10 do. The parts of a
 * kind are written out separately, so a new field has to be entered in each part that concerns it.
 */
import type { Registration } from '@/api/userApi'
import { blank } from '@/utils/blank'
import { isEmail, isEmpty, isIDNo, isPhone } from '@/utils/validate'

/** What a row is filled in with; a text unless given. */
type Control = 'number' | 'city' | 'cities' | 'sex' | 'workType' | 'serviceCategory' | 'pictures'

/**
 * `incomplete` uses nothing but `required`, and the names come out in the order written there. A
 * test replaces the check for emptiness instead of adding to it, so it is also called with missing
 * values and has to refuse them itself. A customer with everything filled in but a `contactsPhone`
 * that `isPhone` refuses gives `['联系手机']`.
 */
interface Kind {
  /** What a new registration starts as. */
  blank: Registration
  /**
   * Read by position: `['公司规模(人)', 'scale', 'number']` is the label, the field and its control.
   * The label belongs to the row alone; the name reported as incomplete comes from `required` and
   * may differ, here `公司规模`. A row does not make its field compulsory: the worker's `certificate`
   * has a row but no entry in `required`, so `incomplete` never names it.
   */
  rows: [label: string, field: keyof Registration, control?: Control][]
  /** The name of each field that has to be complete, and a test of its own where filled in is not enough. */
  required: [field: keyof Registration, name: string, test?: (value: unknown) => boolean][]
}

/** Each kind of registration, by the keys of the settings' `registerType`. */
export const kinds: Record<string, Kind> = {
  customer: {
    blank: blank<Registration>()(
      'customerName deptId deptName customerAddress area scale contactsName contactsDepartment contactsPhone',
    ),
    rows: [
      ['企业名称', 'customerName'],
      ['城市', 'deptIds', 'city'],
      ['地址', 'customerAddress'],
      ['办公面积', 'area'],
      ['公司规模(人)', 'scale', 'number'],
      ['联系人', 'contactsName'],
      ['所属部门', 'contactsDepartment'],
      ['联系手机', 'contactsPhone', 'number'],
    ],
    required: [
      ['customerName', '企业名称'],
      ['deptId', '城市'],
      ['customerAddress', '企业地址'],
      ['area', '办公面积'],
      ['scale', '公司规模'],
      ['contactsName', '联系人'],
      ['contactsDepartment', '所属部门'],
      ['contactsPhone', '联系手机', isPhone],
    ],
  },
  worker: {
    blank: blank<Registration>()(
      'workerName sex phone workType deptId certificate bankCard bankName idNo expertise',
    ),
    rows: [
      ['姓名', 'workerName'],
      ['性别', 'sex', 'sex'],
      ['联系手机', 'phone', 'number'],
      ['技术专长', 'expertise'],
      ['工种', 'workType', 'workType'],
      ['所在城市', 'deptIds', 'cities'],
      ['银行账户', 'bankCard', 'number'],
      ['开户银行', 'bankName'],
      ['身份证号', 'idNo'],
      ['资质证书', 'certificate', 'pictures'],
    ],
    required: [
      ['workerName', '姓名'],
      ['sex', '性别'],
      ['phone', '联系手机', isPhone],
      ['expertise', '技术专长'],
      ['workType', '工种'],
      ['deptIds', '所在城市'],
      ['bankCard', '银行账户'],
      ['bankName', '开户银行'],
      ['idNo', '身份证', isIDNo],
    ],
  },
  supplier: {
    blank: blank<Registration>()(
      'supplierName deptId supplierAddress contactsName contactsPhone businessLicense zizhiZhengshuUrl',
    ),
    rows: [
      ['企业名称', 'supplierName'],
      ['所在城市', 'deptIds', 'cities'],
      ['地址', 'supplierAddress'],
      ['负责人', 'contactsName'],
      ['联系电话', 'contactsPhone', 'number'],
      ['营业执照', 'businessLicense', 'pictures'],
      ['资质证书', 'zizhiZhengshuUrl', 'pictures'],
      ['法人授权书', 'authBookUrl', 'pictures'],
    ],
    required: [
      ['supplierName', '企业名称'],
      ['deptIds', '所在城市'],
      ['supplierAddress', '地址'],
      ['contactsName', '负责人'],
      ['contactsPhone', '联系人手机', isPhone],
      ['businessLicense', '公司营业执照'],
      ['zizhiZhengshuUrl', '资质证书'],
      ['authBookUrl', '法人授权书'],
    ],
  },
  service: {
    blank: blank<Registration>()(
      `authBookUrl bankCard bankName businessLicenseUrl contactsEmail contactsName contactsPhone deptId
      serviceAddress serviceCategory serviceEmail serviceName servicePhone serviceWebsite zizhiZhengshuUrl`,
    ),
    rows: [
      ['服务商名称', 'serviceName'],
      ['服务商类别', 'serviceCategory', 'serviceCategory'],
      ['服务商电话', 'servicePhone', 'number'],
      ['服务商邮箱', 'serviceEmail'],
      ['服务商网站', 'serviceWebsite'],
      ['服务商地址', 'serviceAddress'],
      ['所在城市', 'deptIds', 'cities'],
      ['联系人', 'contactsName'],
      ['联系电话', 'contactsPhone'],
      ['联系人邮箱', 'contactsEmail'],
      ['银行卡', 'bankCard'],
      ['开户银行', 'bankName'],
      ['营业执照', 'businessLicenseUrl', 'pictures'],
      ['资质证书', 'zizhiZhengshuUrl', 'pictures'],
      ['法人授权书', 'authBookUrl', 'pictures'],
    ],
    required: [
      ['serviceName', '服务商名称'],
      ['servicePhone', '服务商电话'],
      ['serviceAddress', '服务商地址'],
      ['deptIds', '所在城市'],
      ['contactsName', '联系人'],
      ['contactsPhone', '联系人手机', isPhone],
      ['serviceCategory', '服务商类别'],
      ['contactsEmail', '联系人邮箱', isEmail],
      ['bankCard', '银行账户'],
      ['bankName', '开户银行'],
      ['businessLicenseUrl', '营业执照'],
      ['authBookUrl', '法人授权书'],
      ['zizhiZhengshuUrl', '资质证书'],
    ],
  },
}

/** The names of the fields that are missing or wrong. */
export const incomplete = ({ required }: Kind, info: Record<string, unknown>) =>
  required
    .filter(([field, , test]) => (test ? !test(info[field]) : isEmpty(info[field])))
    .map(([, name]) => name)

/** The stored registration of each role. */
export const stored: Record<string, { kind: string; path: string }> = {
  7: { kind: 'customer', path: 'getCustomerRegisterInfo' },
  12: { kind: 'worker', path: 'getWorkerRegisterInfo' },
  8: { kind: 'service', path: 'getServiceProviderRegisterInfo' },
  9: { kind: 'supplier', path: 'getSupplierRegisterInfo' },
  10: { kind: 'supplier', path: 'getSupplierRegisterInfo' },
}
