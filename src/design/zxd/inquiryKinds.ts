/**
 * The four kinds of inquiry. Screens name a kind by its place here, 1 to 4, as the addresses of the inquiry screens
 * do (`type=2`); the server numbers its categories differently.
 */
export type InquiryKind = 1 | 2 | 3 | 4

interface Kind {
  category: number
  name: string
  formTitle: string
  /** What a customer adds to the demand, beside photos of the site. */
  attaches: 'documents' | 'video'
}

export const inquiryKinds: Record<InquiryKind, Kind> = {
  1: { category: 1, name: '服务与产品咨询单', formTitle: '新增服务与产品咨询单', attaches: 'documents' },
  2: { category: 4, name: 'Orvik产品咨询单', formTitle: '新建Orvik产品咨询单', attaches: 'documents' },
  3: { category: 3, name: 'Orvik服务咨询单', formTitle: '新增运维服务咨询单', attaches: 'video' },
  4: { category: 2, name: '维修咨询单', formTitle: '新增维修咨询单', attaches: 'video' },
}

const kinds: InquiryKind[] = [1, 2, 3, 4]

/** The kind that an address names; nothing for any other text. */
export const kindOf = (text?: string) => kinds.find((kind) => String(kind) === text)

export const kindOfCategory = (category: unknown) =>
  kinds.find((kind) => sameCode(inquiryKinds[kind].category, category))

/** A tab for each kind, in their order. */
export const kindTabs = kinds.map((kind) => ({ kind, text: inquiryKinds[kind].name }))
