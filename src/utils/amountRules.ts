import type { FieldRule } from 'vant'

/** Holds what is typed to a limit; whether something has to be typed is another rule's. */
const limit = (isRight: (amount: number) => boolean, message: string): FieldRule => ({
  validator: (typed) => isRight(Number(typed)),
  validateEmpty: false,
  message,
})

/** A percentage in its place would multiply everything: it is told at once. */
export const rateRule: FieldRule = {
  ...limit((rate) => rate >= 0 && rate < 1, '税率请填写小数，如13%填0.13'),
  trigger: ['onChange', 'onBlur'],
}
export const aboveZeroRule = limit((amount) => amount > 0, '金额必须大于0')
export const notNegativeRule = limit((amount) => amount >= 0, '金额不能小于0')
