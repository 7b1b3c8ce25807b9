import type { FormInstance } from 'vant'
import { successToast } from '@/platform/feedback'

/** Sends what the form `ref="form"` holds once its rules allow it, says so, and leaves the screen. */
export function useQuestion(send: () => Promise<unknown>, done: string) {
  const form = useTemplateRef<FormInstance>('form')
  const backSoon = useBackSoon()
  const sent = ref(false)

  const submit = useSubmit(async () => {
    const isFilledIn = await form.value!.validate().then(
      () => true,
      () => false,
    )
    if (!isFilledIn) return
    await send()
    sent.value = true
    successToast(done)
    await backSoon()
  })

  return { submit, sent }
}
