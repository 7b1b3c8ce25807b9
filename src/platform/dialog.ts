// The dialog with its style, as one piece that loads when the first question is asked.
import 'vant/es/dialog/style/index'
export { showConfirmDialog } from 'vant/es/dialog'
