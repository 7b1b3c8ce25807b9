/*
 * Checks the reports from a building site: what a form takes over from the latest report, what it
 * asks for before it sends, and what each side gets to read. The tests work the screens and look
 * at the requests they have made. A flag in the replaced answer often lets the same request fail
 * first and succeed later, so that one test covers both the failure and the second try. The tables
 * at the end open many screens in different roles and compare their text.
 */
import { expect, test } from 'vitest'
import { openScreen } from '../openScreen'

const screenOf = (kind: string) => `/design/xianchang/spotorder${kind}`

test('a safety report takes the lasting photos over, is sent once, and stays when that fails', async () => {
  let isDown = true
  const screen = await openScreen(`${screenOf('ehscontrol')}?spotOrderId=4081`, {
    as: 'service',
    // The failure is in the body alone: the response itself has the HTTP status 200, so the screen
    // has to look at the code.
    answer: ({ method }) =>
      method === 'POST' && isDown ? new Response('{"code":500,"msg":"系统繁忙"}') : undefined,
  })
  await screen.fill('描述', '两 处')
  // The editor is no input field, so its content is set directly; the wait lets the screen take
  // notice of it.
  screen.all('.ql-editor')[0]!.innerHTML = '<p>隐患已整改</p>'
  await screen.settled()
  await screen.tap('立即提交')
  // After the failure the form is still open, with the text just as it was typed.
  expect(screen.all('textarea').map((field) => (field as HTMLTextAreaElement).value)).toEqual(['两 处'])

  isDown = false
  // Two presses in a row may send one report only.
  screen.find('立即提交').click()
  await screen.tap('立即提交')
  // Skips the first change, which is the try that failed. Anything after the second would be a
  // report sent twice.
  const [, sent, ...more] = screen.changes()
  expect(more).toEqual([])
  expect(sent).toMatchObject({
    url: '/spot/spotorderehscontrol',
    body: {
      spotOrderId: '4081',
      ehscontrolIds: '1,2,3',
      abarbeitungImg: '',
      abarbeitungText: '',
      content: '<p>隐患已整改</p>',
    },
  })
  const groups = JSON.parse((sent!.body as { spotEhsControlText: string }).spotEhsControlText)
  // Each group keeps its photos in order: the first place of the first group is empty, while the
  // lasting ones bring their file along without a new upload.
  expect(groups).toMatchObject([
    {
      name: '个人防护用品',
      flag: true,
      list: [{ imgUrl: '' }, { imgUrl: '/files/sample/case-reception.svg' }],
    },
    { name: '噪声与扬尘', flag: false, list: [{ imgUrl: '/files/sample/case-corridor.svg' }] },
  ])
  expect(screen.all('textarea')).toEqual([])
  expect(screen.all('.row-buttons')).toHaveLength(3)
})

test('half a report survives a look at an older one', async () => {
  const screen = await openScreen(`${screenOf('qualitycontrol')}?spotOrderId=4081`, { as: 'service' })
  // The photo that was taken over is replaced; nothing of it may come back.
  screen.all('.photo-rows [aria-label^="删除"]')[0]!.click()
  // Opens an older report while the form is half filled in. Coming back must not load the lasting
  // photos again, or the one that was removed would be sent after all.
  await screen.tap('查看')
  expect(screen.title()).toBe('质量管控详情')
  await screen.back()
  await screen.tap('立即提交')
  const [sent] = screen.changes()
  expect((sent!.body as { spotQualityControlText: string }).spotQualityControlText).not.toContain(
    'case-open-office',
  )
})

test('a report is written, but not filed, before the lasting photos of the latest one have come', async () => {
  let isDown = true
  const screen = await openScreen(`${screenOf('qualitycontrol')}?spotOrderId=4081`, {
    as: 'service',
    // Fails just the request for the single latest report, by its page size of 1, so the rest of
    // the screen loads.
    answer: ({ url }) =>
      isDown && /control\/list.*pageSize=1&/.test(url) ? Response.json({ code: 500 }) : undefined,
  })
  await screen.fill('描述', '线槽固定')
  await screen.tap('立即提交')
  // The screen itself holds the report back. Sent now, it would lack the photos that are to be
  // carried on.
  expect([screen.message(), screen.changes()]).toEqual(['上次的照片尚未加载，请稍后重试', []])
  isDown = false
  await screen.tap('加载失败，点击重试')
  await screen.tap('立即提交')
  // The text was written before the photos came, so loading them must leave it alone.
  expect(screen.sentTo('/spot/spotorderqualitycontrol')).toMatchObject([
    { abarbeitungText: '线槽固定', spotQualityControlText: expect.stringContaining('case-open-office') },
  ])
})

test('a report on material shows the plan it holds where the order can not be read', async () => {
  const screen = await openScreen(`${screenOf('materialcontrolindexDetails')}?id=7&typeEvaluate=false`, {
    as: 'project',
    answer({ url }) {
      // The order fails, but the report holds its own list of papers, and the name on the screen
      // can only come from there.
      if (url.includes('getDetailBySpotOrderId')) return Response.json({ code: 500, msg: '系统繁忙' })
      if (!url.endsWith('/spotordermaterialcontrol/7')) return
      const spotOrderMaterialControlSubList = [{ name: '石膏板合格证' }]
      return Response.json({ code: 200, data: { id: 7, spotOrderId: 4081, spotOrderMaterialControlSubList } })
    },
  })
  expect(screen.text()).toContain('材料名称： 石膏板合格证')
})

test('material needs its papers and the plan it was ordered by', async () => {
  let isDown = true
  const screen = await openScreen(`${screenOf('materialcontrol')}?spotOrderId=4081`, {
    as: 'service',
    answer: ({ url }) =>
      url.includes('getDetailBySpotOrderId') && isDown
        ? new Response('{"code":500,"msg":"系统繁忙"}')
        : undefined,
  })
  await screen.tap('立即提交')
  expect(screen.text()).toContain('物资报验清单不能为空')
  expect(screen.text()).toContain('现场堆放照片 用逗号分隔多个不能为空')
  // Every tile gets a file, so that afterwards just the plan is missing.
  for (const add of screen.all('.file-tiles .add')) {
    add.click()
    await screen.pick('a.png')
  }
  // Looks at this address only, as other changes may be sent as well when files are picked.
  const reports = () => screen.changes().filter(({ url }) => url === '/spot/spotordermaterialcontrol')
  await screen.tap('立即提交')
  // All the papers are there, yet nothing is sent while the plan has not been loaded.
  expect(reports()).toEqual([])

  isDown = false
  await screen.tap('加载失败，点击重试')
  await screen.tap('立即提交')
  const [report] = reports()
  const stored = expect.stringContaining('a.png')
  expect(report!.body).toMatchObject({
    materialInspectionListUrl: stored,
    materialQualityCertificateUrl: stored,
    stackPhotoImgUrl: stored,
    billImgUrl: stored,
    spotOrderMaterialControlSubList: [{ name: '进场材料合格证' }, { name: '防火材料检测报告' }],
  })
  // What was agreed on may have changed meanwhile.
  const filed = screen.requests.findIndex(
    ({ method, url }) => method === 'POST' && url === '/spot/spotordermaterialcontrol',
  )
  // Only requests from the report onwards count: the plan was asked for before, and has to be
  // asked for again.
  expect(screen.requests.slice(filed).map(({ url }) => url)).toContain(
    '/bid/bidorder/getDetailBySpotOrderId/4081',
  )
})

// Each case gives a role, a screen, a text that must be there and one that must not. The second
// often is the button for sending, which shows that a side can read the reports but not write
// them.
test.each([
  ['service', 'materialcontrol?spotOrderId=4081', '立即提交', '下游'],
  ['project', 'materialcontrol2?spotOrderId=4080', '下游材料验收计划', '暂无数据'],
  ['customer', 'materialcontrol3?spotOrderId=4080', '下游材料验收计划', '立即提交'],
  ['project', 'qualitycontrol2?spotOrderId=4080', '质量管控周报', 'EHS'],
  ['customer', 'ehscontrol3?spotOrderId=4080', '下游EHS管控', '立即提交'],
  ['customer', 'riskcontrol?spotOrderId=4080', '风险管控', '高处作业'],
  ['customer', 'riskcontrol3?spotOrderId=4080', '人身安全: 高处作业 动火作业 设施安全: 临时用电', '立即提交'],
  ['project', 'riskcontrol2?spotOrderId=0', '风险管控内容 暂无数据', '立即提交'],
  ['customer', 'riskcontrolindexDetails?id=90001&typeEvaluate=false', '整改照片：', '评论列表'],
])('%s sees on %s what concerns them', async (as, screen, present, absent) => {
  const text = (await openScreen(screenOf(screen), { as })).text()
  expect(text).toContain(present)
  expect(text).not.toContain(absent)
})

test.each([
  ['spotorderehscontrol?spotOrderId=4081', 'service'],
  ['aftersalesplan?spotOrderId=4080', 'project'],
])('%s is empty, not broken, where the server sends no list', async (url, as) => {
  const screen = await openScreen(`/design/xianchang/${url}`, {
    as,
    // One answer serves both screens: the first looks at rows, the second at the list inside data,
    // and both are null.
    answer: ({ url }) =>
      /^\/spot\/(spotorderehs|aftersalesplan)\//.test(url)
        ? Response.json({ code: 200, rows: null, data: { spotOrderAfterSalesPlans: null } })
        : undefined,
  })
  expect(screen.text()).toContain('暂无数据')
  // A list of null counts as no entries, not as a failure to load.
  expect(screen.text()).not.toContain('加载失败')
})
