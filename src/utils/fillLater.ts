/** Fills a form with what an answer brings, but for the fields that have changed while it was on its way. */
export async function fillLater<Form extends object>(form: Form, answer: Promise<Partial<Form>>) {
  const before = { ...form }
  const values = await answer
  for (const field of Object.keys(values) as (keyof Form)[]) {
    if (form[field] === before[field]) form[field] = values[field]!
  }
}
