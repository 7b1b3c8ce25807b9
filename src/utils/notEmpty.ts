import type { FieldRule } from 'vant'

/** The rule of a field that has to be filled in; the name is the message's, and mostly the field's own. */
export const notEmpty = (name: string, isNeeded = true): FieldRule => ({
  required: isNeeded,
  message: `${name}不能为空`,
})
