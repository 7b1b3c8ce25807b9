/** What a state means for whoever reads it, whatever it is called: the first that fits its words. */
const tones = {
  refused: /驳回|拒|不通过|不合格|不同意|失败|逾期|超时|异常|退回|没有按时/,
  waiting: /^待|待审核|待.*(确认|回复)$|暂存/,
  closed: /^[未无]|取消(?!.*中$)|撤销|关闭|结束|已退单|挂起|保修外|停用/,
  done: /已(回复|确认|维保)|完成|完工|通过|合格|同意|成单|中标|定标|到账|收货|付款|结算$|评价|移交$|开票|签署|有效/,
}
export type Tone = keyof typeof tones | 'under-way'

/** The tones of the colours that a dictionary can give its entries. */
const colours: Record<string, Tone> = {
  danger: 'refused',
  warning: 'waiting',
  info: 'closed',
  success: 'done',
  primary: 'under-way',
}

/** How a state shows: as its dictionary says, else as its words do. */
export const toneOf = (words: string, colour?: string): Tone =>
  colours[colour ?? ''] ??
  (Object.keys(tones) as (keyof typeof tones)[]).find((tone) => tones[tone].test(words)) ??
  'under-way'
