import { cities } from '../mall/products'
import { data, type StandIn } from '../standIn'

const inRegion = Object.entries(cities).map(([id, label]) => ({ id: Number(id), label }))
const region = { id: 300, label: '华东大区' }

/** The regions and cities that the platform serves, as a tree and as a list. */
export function cityCalls({ app, openPaths }: StandIn) {
  for (const tree of ['selectTreeCityAll', 'selectTreeCityUserAll']) {
    app.get(`/system/city/${tree}`, (c) => data(c, [{ ...region, children: inRegion }]))
  }
  app.get('/system/city/list', (c) => data(c, [region, ...inRegion]))
  // The neighbours of the cities; a whole region has none.
  app.get('/system/city/selectRelatedCity', (c) => {
    const chosen = (c.req.query('cityIds') ?? '').split(',')
    const neighbours = inRegion.filter(({ id }) => !chosen.includes(String(id)))
    return data(c, chosen.includes(String(region.id)) ? [] : neighbours)
  })
  for (const path of ['selectTreeCityAll', 'list']) openPaths.add(`/system/city/${path}`)
}
