import { data, type StandIn } from '../standIn'
import { table } from '../table'

/** What an option costs for an area from `startArea` to below `endArea`; the rates are for a day of `period`. */
export interface Cost {
  startArea: number
  endArea: number
  period: number
  cost: number
  ugtCost: number
}

interface Category {
  id: number
  pid: number
  name: string
}

/** Three levels: what is designed, groups of drawings, and the drawings that can be chosen. */
const categories = table<Category>(`
  id  | pid | name
  1   | 0   | 空间设计
  2   | 0   | 机电设计
  3   | 0   | 智能化设计
  11  | 1   | 平面方案
  12  | 1   | 效果表现
  21  | 2   | 施工图纸
  31  | 3   | 系统方案
  111 | 11  | 平面布置图
  112 | 11  | 天花布置图
  121 | 12  | 空间效果图
  122 | 12  | 导视效果图
  211 | 21  | 照明配电图
  212 | 21  | 空调风管图
  311 | 31  | 会议系统图
  312 | 31  | 门禁监控图`)

export const optionNamed = (id: unknown) => categories.find((one) => one.id === Number(id))
export const firstLevelOf = (optionId: number) =>
  optionNamed(optionNamed(optionNamed(optionId)?.pid)?.pid)?.id

/** An option's rates grow with its number of days, not with its name. */
export const costsOf = (optionId: number): Cost[] => {
  const [small, large] = optionId >= 200 ? [4, 7] : [3, 5]
  return [
    { startArea: 0, endArea: 100, period: small, cost: 300, ugtCost: 450 },
    { startArea: 100, endArea: 500, period: large, cost: 280, ugtCost: 420 },
    { startArea: 500, endArea: 5000, period: large * 2, cost: 260, ugtCost: 390 },
  ]
}

export const materialsOf = (optionId: number) => [
  { materialName: '现场照片', illustrate: '请上传现场各角度照片', fieldType: '1', url: '', remark: '' },
  ...(optionId === 121 || optionId === 122
    ? [{ materialName: '设计风格', illustrate: '如现代、简约', fieldType: '2', url: '', remark: '' }]
    : []),
  { materialName: '功能需求', illustrate: '请描述使用人数与功能', fieldType: '3', url: '', remark: '' },
  { materialName: '原始图纸', illustrate: '建筑原始图纸', fieldType: '4', url: '', remark: '' },
]

/** `unit` "1" counts days, "2" hours. */
export const services = [
  {
    id: 1,
    name: '上门测量',
    unit: '1',
    price: 400,
    ugtPrice: 600,
    conteng: '设计师到现场测量尺寸并复核管线位置。',
  },
  {
    id: 2,
    name: '现场交底',
    unit: '2',
    price: 120,
    ugtPrice: 180,
    conteng: '设计师到现场向施工人员讲解图纸。',
  },
]

export function catalogueCalls({ app }: StandIn) {
  app.get('/design/app/category/getALl', (c) => data(c, categories))
  app.get('/design/app/designServiceMore/getDesignServiceMoreList', (c) => data(c, services))
  app.get('/design/app/categoryMaterial/getMaterialList/:id', (c) => {
    const id = Number(c.req.param('id'))
    return data(c, {
      busDesignCategoryMaterialList: materialsOf(id),
      busDesignCategoryCostList: costsOf(id),
    })
  })
}
