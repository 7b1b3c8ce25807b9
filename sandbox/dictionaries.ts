import { data, type StandIn } from './standIn'

/** The entries of each dictionary as "value label", in the server's order. */
const dictionaries: Record<string, string[]> = {
  construction_status: ['1 待开工', '2 施工中', '3 已完工', '4 保修中', '5 保修外'],
}

export function dictionaryCalls({ app }: StandIn) {
  const rows = (type: string) =>
    (dictionaries[type] ?? []).map((entry, index) => {
      const [dictValue = '', dictLabel = ''] = entry.split(/ (.*)/, 2)
      return { dictCode: index + 1, dictType: type, dictValue, dictLabel, listClass: 'default', cssClass: '' }
    })

  app.get('/system/dict/data/type/:type', (c) => data(c, rows(c.req.param('type'))))
  app.get('/common/public/dictData/:type', (c) => data(c, rows(c.req.param('type'))))
}
