import type { Lead } from '@/api/potentialResourceApi'
import type { Lines } from '@/components/FieldLines.vue'

/** The company of a lead, and whom to speak to there. */
export const contactFields = {
  公司名称: 'companyName',
  联系人姓名: 'contactsName',
  联系人手机: 'contactsPhone',
  联系人邮箱: 'contactsEmail',
  联系人部门: 'contactsDepartment',
  联系人职位: 'contactsPost',
} as const

export const contactLines = Object.fromEntries(
  Object.entries(contactFields).map(([label, field]) => [
    `${label}：`,
    { value: field, heading: field === 'companyName' },
  ]),
) as Lines<Lead>
