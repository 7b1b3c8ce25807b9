/** The kinds of partners that work is handed to. */
export const partyNames: Record<string, string> = { 1: '服务商', 2: '供应商', 3: '师傅' }
