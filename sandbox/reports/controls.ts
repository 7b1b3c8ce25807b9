/*
 * Answers the control items of a spot order and serves four kinds of control records, starting
 * from sample rows. The items are read from the selections that the work was awarded with, each
 * list under its own address. The records are constants built once for the module from shared
 * photo groups and papers; controlCalls copies them and hands them to siteRecordCalls under a
 * code, which safety and risk controls have in common.
 */
import type { MaterialItem } from '@/api/selections'
import type { SpotOrderEhsControl } from '@/api/spotOrderEhsControlApi'
import type { SpotOrderMaterialControl } from '@/api/spotOrderMaterialControlApi'
import type { SpotOrderQualityControl } from '@/api/spotOrderQualityControlApi'
import type { SpotOrderRiskControl } from '@/api/spotOrderRiskControlApi'
import { bidOrderNamed } from '../bidding/orders'
import type { Selections } from '../projects/controls'
import { spotOrderNamed, workOf, type SpotOrder } from '../site/spotOrders'
import { ok, type StandIn } from '../standIn'
import { seesRecordsOf, siteRecordCalls, type SiteRecord } from './siteRecords'

/** What the work of an order was awarded with; maintenance has it from the request. */
function selectionsOf(standIn: StandIn, order: SpotOrder): Partial<Selections> {
  const share = workOf(standIn, order)
  // The share's own hbData goes first; when it is empty, the zbData of its bid order is used, and
  // that bid order must exist. An order without a share leaves the text undefined, which the next
  // line reads as an empty object.
  const text = share && (share.hbData || bidOrderNamed(standIn, share.bidOrderId)!.zbData)
  return JSON.parse(text || '{}') as Partial<Selections>
}

/**
 * Leads from the last part of the address to the field in the selections.
 */
const itemLists = {
  spotorderrisk: 'riskSelectList',
  spotorderehs: 'ehsSelectList',
  spotorderquality: 'qualitySelectList',
} as const

/** The control items of an order, all at once. */
function itemCalls(standIn: StandIn) {
  for (const [resource, list] of Object.entries(itemLists)) {
    standIn.app.get(`/spot/${resource}/list`, (c) => {
      const order = spotOrderNamed(standIn, c.req.query('spotOrderId'))
      // An unknown order, one the account may not see and one without such a list all end as an
      // empty list with total 0, not as a refusal.
      const isSeen = order && seesRecordsOf(standIn, order, c.get('account'))
      const items = (isSeen && selectionsOf(standIn, order)[list]) || []
      // The order is there whenever the callback runs, as items would be empty without it.
      return ok(c, { rows: items.map((item) => ({ ...item, spotOrderId: order!.id })), total: items.length })
    })
  }
}

const picture = (name: string) => name && `/files/sample/${name}.svg`

type Taken = [text: string, pictureName: string]
/**
 * A photo is given as a pair, text first, and its name becomes a path.
 */
const group = (name: string, sort: number, ...photos: Taken[]) => ({
  name,
  list: photos.map(([text, taken]) => ({ imgUrl: picture(taken), text })),
  flag: true,
  sort,
})

const ehsPhotos = JSON.stringify([
  group('个人防护用品', 1, ['班前佩戴检查', 'case-plant-room'], ['防护用品发放记录', 'case-reception']),
  group('噪声与扬尘', 2, ['围挡安装完成', 'case-corridor']),
])
const qualityPhotos = JSON.stringify([
  group('隔墙垂直度', 1, ['靠尺检测读数', 'case-meeting-room'], ['龙骨间距', 'case-open-office']),
  group('电气接线', 2, ['绝缘测试记录', 'product-switchboard']),
])

/**
 * Two paths and two captions, each joined by commas and in the same order.
 */
const putRight = {
  abarbeitungImg: ['case-pantry', 'case-plant-room'].map(picture).join(','),
  abarbeitungText: '临时电箱已加锁,通道杂物已清理',
}
const nothingToPutRight = { abarbeitungImg: '', abarbeitungText: '' }

/**
 * The map at the end adds what the rows have in common; it is spread last, so it would replace a
 * field of the same name in a row.
 */
const ehsControls: (SpotOrderEhsControl & SiteRecord)[] = [
  {
    id: 4,
    spotOrderId: 4081,
    date: '2026-12-23',
    ...putRight,
    content: '<p>本周无安全事故，隐患2项已整改。</p>',
  },
  {
    id: 3,
    spotOrderId: 4080,
    date: '2026-12-22',
    ...nothingToPutRight,
    content: '<p>抽查两次，均符合要求。</p>',
  },
  {
    id: 2,
    spotOrderId: 4081,
    date: '2026-12-16',
    ...nothingToPutRight,
    content: '<p>围挡与防护用品到位。</p>',
  },
].map((control) => ({ ...control, ehscontrolIds: '1,2,3', spotEhsControlText: ehsPhotos }))

const qualityControls: (SpotOrderQualityControl & SiteRecord)[] = [
  { id: 4, spotOrderId: 4081, date: '2026-12-23', ...putRight, content: '<p>隔墙偏差2毫米，合格。</p>' },
  {
    id: 3,
    spotOrderId: 4080,
    date: '2026-12-22',
    ...nothingToPutRight,
    content: '<p>隐蔽工程资料齐全。</p>',
  },
  { id: 2, spotOrderId: 4081, date: '2026-12-16', ...nothingToPutRight, content: '' },
].map((control) => ({ ...control, qualitycontrolIds: '1,2,3', spotQualityControlText: qualityPhotos }))

/** Evaluated under the same code as the safety controls, so the ids are others. */
const riskControls: (SpotOrderRiskControl & SiteRecord)[] = [
  {
    id: 90001,
    spotOrderId: 4081,
    date: '2026-12-23',
    ...putRight,
    riskcontrolIds: '1,2',
    content: '<p>高处作业全程有人监护。</p>',
    spotRiskControlText: JSON.stringify([group('高处作业', 1, ['移动平台护栏', 'case-open-office'])]),
  },
]

/**
 * Spread over each material control below, so those rows differ just in id, order, date and bill
 * picture.
 */
const papers = {
  materialInspectionListUrl: '/files/sample/material-form.pdf',
  materialQualityCertificateUrl: '/files/sample/quotation.pdf',
  stackPhotoImgUrl: picture('case-storefront'),
}
/**
 * One array for all three rows. structuredClone keeps such sharing within a copy, so a change made
 * inside the list of one row would show in the others of that copy.
 */
const plan: MaterialItem[] = [{ name: '进场材料合格证', fileUrl: '/files/sample/material-form.pdf', sort: 1 }]

const materialControls: (SpotOrderMaterialControl & SiteRecord)[] = [
  { id: 3, spotOrderId: 4081, date: '2026-12-22', billImgUrl: picture('advert') },
  { id: 2, spotOrderId: 4080, date: '2026-12-21', billImgUrl: '' },
  { id: 1, spotOrderId: 4081, date: '2026-12-15', billImgUrl: '' },
].map((control) => ({ ...control, ...papers, spotOrderMaterialControlSubList: plan }))

export function controlCalls(standIn: StandIn) {
  const copy = <Row extends object>(rows: Row[]) => structuredClone(rows)
  itemCalls(standIn)
  siteRecordCalls(standIn, '/spot/spotordermaterialcontrol', '2', copy(materialControls))
  siteRecordCalls(standIn, '/spot/spotorderehscontrol', '3', copy(ehsControls))
  siteRecordCalls(standIn, '/spot/spotorderriskcontrol', '3', copy(riskControls))
  siteRecordCalls(standIn, '/spot/spotorderqualitycontrol', '4', copy(qualityControls))
}
