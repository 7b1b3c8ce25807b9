import { successToast } from '@/platform/feedback'

/** Sends what the `<CheckedForm ref="form">` holds once its rules allow it, says so, and leaves the screen. */
export function useQuestion(send: () => Promise<unknown>, done: string) {
  const form = useTemplateRef<{ isFilledIn(): Promise<boolean> }>('form')
  const { backSoon } = usePage()
  const sent = ref(false)

  const submit = useSubmit(async () => {
    if (!(await form.value!.isFilledIn())) return
    await send()
    sent.value = true
    successToast(done)
    await backSoon()
  })

  return { submit, sent }
}
