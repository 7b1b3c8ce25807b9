/** What an order on site is controlled for, as screens call it. */
export const controlNames = { risk: '风险管控', ehs: 'EHS管控', quality: '质量管控' }
