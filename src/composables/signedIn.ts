import { $showModal } from '@/store/modal'
import { getToken } from '@/utils/auth'
import { $tab } from '@/utils/tab'

/** Whether somebody is signed in. A visitor is asked to, and comes back to this screen afterwards. */
export function signedIn(): boolean {
  if (getToken()) return true
  void $showModal({ content: '您还没有登录，是否登录？', confirmText: '确认' }).then(
    ({ confirm }) => confirm && $tab.navigateTo('/pages/login'),
  )
  return false
}
