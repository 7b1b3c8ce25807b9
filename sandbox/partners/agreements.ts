/*
 * Serves the texts that a person reads on registering: agreements by number, a note for each kind
 * of registration, and two of the agreements as articles. The texts sit in constants, and each
 * path is put in `openPaths` beside its route.
 */
import { data, paged, type StandIn } from '../standIn'

const texts: Record<string, string> = {
  用户服务协议: `<p>欢迎使用 Velmora 平台。在提交注册前，请您仔细阅读以下条款。</p>
<h3>一、账号与资料</h3><p>您应提供真实、准确、完整的注册资料，并在资料变更后及时更新。</p>
<h3>二、服务与履约</h3><p>双方通过平台确认的订单、报价与验收记录，均为履约依据。</p>
<h3>三、违约责任</h3><p>任何一方未按约定履行义务的，应承担由此产生的损失。</p>`,
  隐私政策: `<p>我们只收集提供服务所必需的信息。</p>
<h3>一、收集的信息</h3><p>注册时提交的联系方式、证件与企业资料，仅用于资格审核与合同签订。</p>
<h3>二、信息的保护</h3><p>资料加密保存，仅限审核人员查看；注销账号后按法律规定删除。</p>`,
  月结协议: `<p>审核通过后，平台按月与您结算已验收的订单。</p>
<h3>一、对账</h3><p>每月 5 日前生成上月账单，请在 3 个工作日内核对确认。</p>
<h3>二、付款</h3><p>账单确认并收到发票后，在约定账期内付款。</p>`,
}

/**
 * The name must be a key of `texts`, else `content` is undefined.
 */
const named = (name: string) => ({ name, content: texts[name] })

/** By number, as the four kinds of registration name them. */
const agreements: Record<string, ReturnType<typeof named>> = Object.fromEntries([
  ...[10, 12, 15, 19].map((id) => [id, named('用户服务协议')]),
  ...[11, 13, 16, 20].map((id) => [id, named('隐私政策')]),
  ...[14, 17, 21].map((id) => [id, named('月结协议')]),
])

const notes: Record<string, string> = {
  1: '请准备好公司名称与联系方式。注册后可继续完成企业认证，认证通过即可查看价格并下单。',
  2: '请准备好营业执照、资质证书、开户许可证和加盖公章的授权委托书。资料将在 3 个工作日内完成审核。',
  3: '请准备好营业执照、开户许可证、经销商授权文件和加盖公章的授权委托书。资料将在 3 个工作日内完成审核。',
  4: '请选择您的服务类型和常驻城市。初审通过后，再补充证件与银行卡信息即可接单。',
}

/** What whoever registers has to read, and may read before signing in. */
export function agreementCalls({ app, openPaths }: StandIn) {
  for (const [id, agreement] of Object.entries(agreements)) {
    openPaths.add(`/business/protocol/${id}`)
    app.get(`/business/protocol/${id}`, (c) => data(c, agreement))
  }

  openPaths.add('/business/registernote/list')
  app.get('/business/registernote/list', (c) => {
    // A missing or unknown type finds no note and gives an empty list.
    const note = notes[c.req.query('type') ?? '']
    return paged(c, note ? [{ content: `<p>${note}</p>` }] : [])
  })

  openPaths.add('/business/article/articleList')
  app.get('/business/article/articleList', (c, next) => {
    const { type, category = '' } = c.req.query()
    // Other types are passed on to whichever handler comes next for this path.
    if (type !== '3') return next()
    // An empty category counts as 0 and gives 用户服务协议 as article 31; category 1 gives 隐私政策 as 32,
    // and 2 gives an empty list.
    const title = ['用户服务协议', '隐私政策'][Number(category)]
    return paged(c, title ? [{ articleId: 31 + Number(category), title, content: texts[title] }] : [])
  })
}
