/*
 * Builds the letters once, when the module loads, by turning short tuples into records with a
 * picture path, an HTML message and month and year labels such as "12月" and "2026年". One GET path
 * then answers them in pages.
 */
import { paged, type StandIn } from '../standIn'

const letters = [
  [
    'case-open-office',
    '感谢项目组两周完成焕新',
    '施工期间办公没有停过一天，每晚收工都打扫得干干净净。',
    '12',
    '2026',
  ],
  [
    'case-plant-room',
    '凌晨两点的紧急抢修',
    '泵房突发故障，师傅四十分钟到场，天亮前恢复了供水。',
    '11',
    '2026',
  ],
  ['case-pantry', '茶水间成了最受欢迎的角落', '设计师耐心改了三版方案，同事们都说好。', '10', '2026'],
].map(([picture, title, text, month, year]) => ({
  icon: `/files/sample/${picture}.svg`,
  title,
  msg: `<p>${text}</p><p>谢谢你们！</p>`,
  month: `${month}月`,
  year: `${year}年`,
}))

/** The letters of thanks, which everybody may read. */
export function letterCalls({ app, openPaths }: StandIn) {
  openPaths.add('/plat/praise/list')
  app.get('/plat/praise/list', (c) => paged(c, letters))
}
