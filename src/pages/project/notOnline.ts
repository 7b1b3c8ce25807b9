/** No call takes these steps yet: whoever wants to take one is told so. `notOnline('提交')` */
export const notOnline = (step: string) => toast(`暂不支持在线${step}`)
