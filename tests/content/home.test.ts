/*
 * Opens the home screen under a given role, taps on it and compares what it says and where it
 * leads. The scanner and the permission prompt are mocked, and `openHome` swaps the navigation for
 * stubs once the screen is there, so that a target ends up in `opened` as an address. Server
 * replies are bent through `answer`, case by case. The last table opens three article screens
 * directly, without these stubs.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'

/**
 * `vi.mock` factories run before ordinary top-level constants exist, so the object they read has
 * to be hoisted too. The mock reads `scanned` when it is called, which lets a test set the text
 * just before its tap.
 */
const phone = vi.hoisted(() => ({ scanned: '' }))
vi.mock('@/platform/scanner', () => ({ scanCode: async () => phone.scanned }))
vi.mock('@/platform/permissions', () => ({ explainPermission: async () => true }))

const home = '/pages/home/index/index'
let opened: string[]

/** The home screen; of the screens behind it only their addresses are told, in `opened`. */
async function openHome(options?: Parameters<typeof openScreen>[1]) {
  const screen = await openScreen(home, options)
  const { $tab } = await import('@/utils/tab')
  const { pageUrl } = await import('@/platform/navigation')
  // Starts empty with each opened screen, so that one table row does not see the addresses of
  // another.
  opened = []
  // `push` gives the new length, so `> 0` makes the stub resolve to true, like a navigation that
  // worked. Decoding lets the tables write `ids=1,7` with a plain comma even if the address has it
  // escaped.
  $tab.navigateTo = async (url, query) => opened.push(decodeURIComponent(pageUrl(url, query))) > 0
  $tab.switchTab = async (url) => opened.push(`the tab ${url}`) > 0
  return screen
}

const reply = (more: object) => Response.json({ code: 200, ...more })

// Names joined by spaces in the second column have to stand next to each other on the screen in
// that order, since `toContain` looks for one unbroken piece of text.
test.each([
  ['', '促销产品', '公告信息'],
  ['newcomer', '促销产品', '公告信息'],
  ['customer', '促销产品', '公告信息'],
  ['region', 'Orvik产品 Orvik服务 Orvik学院 积分商城 平台规则', '促销产品'],
  ['service', 'Orvik学院 积分商城 平台规则', 'Orvik服务'],
])('"%s" sees what is meant for that role', async (as, shown, hidden) => {
  const screen = await openHome({ as })
  expect(screen.text()).toContain(shown)
  expect(screen.text()).not.toContain(hidden)
})

const form = '/design/zxd/addform?type=1&role='
const certification = '/design/zhuche/qiyerenzheng?cstomerId='
const uncertified = { '/app/getCustomer': { data: { customerId: 7 } } }
const administrator = { data: { customerId: 5, user: { admin: true } } }
/**
 * Together with `uncertified` this covers a user with two roles: the question about registering
 * comes first, yet confirming it leads to the certification of customer 7.
 */
const twoRoles = { user: { userId: 1, userName: 'x' }, roles: ['ROLE_DEFAULT', 'customer'] }

test.each([
  { who: 'a visitor', says: '您还没有登录，是否登录？' },
  { who: 'a certified customer', as: 'customer', opens: `${form}customer` },
  {
    who: 'an administrator',
    as: 'region',
    replies: { '/app/getCustomer': administrator },
    opens: `${form}region`,
  },
  { who: 'a newcomer', as: 'newcomer', says: '您还没有注册，是否注册？' },
  { who: 'a customer under review', as: 'customer_check', says: '审核中' },
  {
    who: 'a customer before the certification',
    as: 'customer_new',
    replies: uncertified,
    says: '请进行企业认证',
    opens: `${certification}7`,
  },
  {
    who: 'a newcomer who is a customer too',
    as: 'customer_new',
    replies: { '/getInfo': twoRoles, ...uncertified },
    says: '您还没有注册，是否注册？',
    opens: `${certification}7`,
  },
  { who: 'staff', as: 'region' },
])('the inquiry form lets in or tells the next step: $who', async ({ as, says, opens, replies = {} }) => {
  const screen = await openHome({
    as,
    answer: ({ url }) => {
      // The path has to equal the whole requested address, so an override would miss a request
      // that carries a query. Without a match the result is undefined, which leaves the reply to
      // `openScreen`.
      const changed = Object.entries(replies).find(([path]) => path === url)
      return changed && reply(changed[1])
    },
  })
  await screen.tap('联系客服')
  await screen.tap('咨询单')
  const prompts = ['您还没有登录', '您还没有注册', '审核中', '请进行企业认证']
  // A case without `says` demands silence: none of the four prompts may show, and a failure lists
  // those that did.
  if (says) expect(screen.text()).toContain(says)
  else expect(prompts.filter((prompt) => screen.text().includes(prompt))).toEqual([])
  // The certification is opened only from the question, so it has to be confirmed first. The
  // visitor and the newcomer are asked as well, but their question stays open and `opened` has to
  // remain empty.
  if (opens?.startsWith(certification)) await screen.tap('确定')
  expect(opened).toEqual(opens ? [opens] : [])
})

test.each([
  [
    'https://velmora.example/#/design/xianchang/spotorderwork?spotOrderId=15',
    '/design/xianchang/spotorderwork?spotOrderId=15',
  ],
  ['commonActivity?id=1', '/design/commonActivty/activity?id=1'],
  ['commonActivity?id=99', ''],
  ['commonActivity?id=', ''],
  ['/pages/about/about', '/pages/about/about'],
  ['/pages/rules/index/index', 'the tab /pages/rules/index/index'],
  // No screen has it, which the user is told: what a stranger's code names stays outside.
  ['https://example.com/', 'https://example.com/'],
  ['', ''],
])('the scanned text "%s" opens "%s"', async (text, opens) => {
  const screen = await openHome({ as: 'customer' })
  phone.scanned = text
  await screen.tap('扫一扫')
  // An empty list joins to '', so a row ending in '' demands that nothing was opened. Two
  // navigations would join with a comma and fail the row.
  expect(opened.join()).toBe(opens)
})

const pageActivity = '/design/pageActivity/pageActivity'
const reward = '/design/commonActivty/activity'

test.each([
  ['customer', '', ''],
  ['customer', '/pages/about/about', '/pages/about/about'],
  ['', `${pageActivity}?ids=1,7`, `${pageActivity}?ids=1,7`],
  ['', `${pageActivity}?ids=7`, ''],
  ['customer', `${reward}?id=1`, `${reward}?id=1`],
  ['customer', `${reward}?id=9`, ''],
  ['customer', reward, reward],
  ['', `${reward}?id=1`, ''],
])('for "%s" the banner to "%s" opens "%s"', async (as, appJumpUrl, opens) => {
  const screen = await openHome({
    as,
    answer: ({ url }) =>
      url === '/app/homepagemanage'
        ? reply({ data: { banner: [{ fileType: '1', fileUrl: 'a.png', appJumpUrl }] } })
        : undefined,
  })
  // The banner has no text to tap, so its picture is clicked directly; `click` waits for nothing,
  // hence `settled` before the checks.
  screen.all('img[src="a.png"]')[0]!.click()
  await screen.settled()
  expect(opened.join()).toBe(opens)
  // Being asked to log in is expected in one combination only: no role, and an address that starts
  // with `reward`. The `pageActivity` rows run without a role too and must not ask.
  expect(screen.text().includes('您还没有登录')).toBe(!as && appJumpUrl.startsWith(reward))
})

test('cases stay in step with the chosen category, and a failure offers another try', async () => {
  let release = () => {}
  let broken = false
  const screen = await openHome({
    answer: ({ url }) => {
      if (url === '/app/caseDataList?caseId=1') {
        // Holds back the answer for the first category until `release` is called, by which time
        // the second one is on display. A screen that took answers as they come would then show
        // the late case.
        return new Promise((resolve) => {
          release = () => resolve(reply({ rows: [{ id: 1, title: '迟到的案例', type: '1', img: 'a.png' }] }))
        })
      }
      if (broken && url.startsWith('/app/caseDataList')) throw new TypeError('Failed to fetch')
    },
  })
  await screen.tap('办公空间')
  await screen.tap('节能改造')
  expect(screen.text()).toContain('屋顶光伏')
  release()
  await screen.settled()
  expect(screen.text()).not.toContain('迟到的案例')

  // Set before the tap, so the third category fails to load. The loading text has to vanish then,
  // and the retry works once the flag is down again.
  broken = true
  await screen.tap('商业门店')
  expect(screen.text()).not.toContain('加载中')
  broken = false
  await screen.tap('出错了，点击请刷新重')
  expect(screen.text()).toContain('连锁门店夜间施工')
  // The retry has to ask for the category chosen last, not for the one shown before the failure.
  expect(screen.requests.at(-1)!.url).toBe('/app/caseDataList?caseId=2')
})

test('a video case shows the first picture of its video', async () => {
  const screen = await openHome()
  const [poster] = screen.all('img[src*=".webm"]')
  expect(poster!.getAttribute('src')).toMatch(/\.webm\?x-oss-process=video\/snapshot,t_0,f_jpg$/)
})

test.each([
  ['services', '/business/orvikservice/list', 8],
  ['categories', '/app/classify', 10],
])('more %s than fit turn page by page', async (_, path, fit) => {
  // Gives the number of entries in each grid. Each made-up title holds 第 once, so counting that
  // sign counts entries; grids without it belong to something else and are dropped. Nine services
  // thus give [8, 1].
  const pagesOf = async (count: number) => {
    // The same rows go out as `rows` and as `data`, so one answer fits both addresses, whichever
    // field is read.
    const rows = Array.from({ length: count }, (_, i) => ({ id: i, title: `第${i}个`, name: `第${i}个` }))
    const screen = await openHome({
      answer: ({ url }) => (url.startsWith(path) ? reply({ rows, data: rows }) : undefined),
    })
    const grids = screen.all('.grid').map((grid) => grid.textContent!.match(/第/g)?.length ?? 0)
    return grids.filter(Boolean)
  }
  expect(await pagesOf(fit)).toEqual([fit])
  expect(await pagesOf(fit + 1)).toEqual([fit, 1])
})

test('the adverts open once a day', async () => {
  // The time carries its offset, so the moment is the same wherever the tests run.
  vi.setSystemTime('2024-03-05T09:00:00+08:00')
  const advert = async () => {
    const screen = await openHome()
    return screen.all('.advert').length > 0
  }
  expect(await advert()).toBe(true)
  expect(localStorage.getItem('adplay')).toBe('2024-3-5')
  // Relies on `localStorage` outliving the first screen: the stored day equals today, so no advert
  // opens.
  expect(await advert()).toBe(false)
  // Only 15 hours and a minute after the first opening, but on another calendar day: the date
  // decides, not a span of 24 hours.
  vi.setSystemTime('2024-03-06T00:01:00+08:00')
  expect(await advert()).toBe(true)
})

test.each(['articleInfo', 'swiperInfo', 'experienceInfo'])(
  '%s shows an article to everybody',
  async (name) => {
    const route = `/pages/home/${name}/${name}`
    const screen = await openScreen(`${route}?id=1`, { as: 'customer' })
    expect(screen.text()).toContain('把日常小事交给专业的人')
    // Although a customer is logged in, the article has to be requested without a token.
    expect(screen.requests.find(({ url }) => url.includes('getArticle'))!.token).toBe('')

    const empty = await openScreen(`${route}?id=99`)
    expect(empty.text()).toContain('获取信息失败，请重试')
  },
)
