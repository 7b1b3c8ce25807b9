/*
 * Keeps the wording of three order notices as plain data, with what each button runs; the buttons
 * of the first two lead to screens of the mall, the last one's has nothing to run.
 */
import type { ScreenOf } from '@/utils/tab'
import type { Notice } from './components/OrderNotice.vue'

/**
 * Gives back a function, so nothing is opened while the notices are being built.
 */
const open = (screen: ScreenOf<'design/product'>) => () => $tab.navigateTo(`/design/product/${screen}`)

const thanks = '亲爱的客户您好！根据Velmora平台规则中订单支付的规则，您的订单已优享先服务后支付的优惠政策，'
const questions = '给您带来的不便敬请谅解，如有其它问题请您拨打客服热线'

export const procurementNotice: Notice = {
  title: '确认信息',
  text: `${thanks}您后续可根据流程亲自创建产品采购单或由您的专属工程师创建，创建完成后，请前往合同管理中进行签约确认，${questions}`,
  buttons: [
    { text: '专属工程师创建', run: open('orderlist') },
    { text: '亲自创建', run: open('productPurchaseOrder') },
  ],
}

export const contractNotice: Notice = {
  title: '确认信息',
  text: `${thanks}后续您的专属工程师会在与您沟通后创建一份专属于您的产品采购合同，创建完成后请根据提示，前往合同管理中签约管理进行签约，${questions}`,
  buttons: [{ text: '确认', run: open('orderlist') }],
}

/**
 * One sentence runs from the end of text into after, so both have to be changed together.
 */
export const remoteServiceNotice: Notice = {
  title: '异地服务费',
  text: '您好，感谢您选择我们的服务。我们注意到您的服务地址与我们常规服务区域有所不同因此本次服务将包含一笔异地服务费，以覆盖我们因远距离服务而产生的额外成本。具体费用会在后续的服务报价中详细列出， 如有疑问，请拨打',
  after: '客户服务热线。请您理解。',
  buttons: [{ text: '关闭' }],
}
