import { ref } from 'vue'
import { useAppStore } from '@/store/app'
import { getToken } from '@/utils/auth'

/** The role that decides what a screen offers, asked of the server anew; empty for a visitor and until it is known. */
export function useFirstRole() {
  const role = ref('')
  if (getToken()) {
    void useAppStore()
      .getUserInfo(true)
      .then((user) => (role.value = user?.roles[0] ?? ''))
  }
  return role
}
