/**
 * A query text, each pair followed by "&". Empty values are left out: an empty filter is no filter.
 * The members of a record go as name[member], as the server binds them.
 */
export function tansParams(params: object): string {
  const pair = (name: string, value: unknown): string => {
    if (value === undefined || value === null || value === '') return ''
    if (typeof value === 'object' && !Array.isArray(value)) {
      return Object.entries(value)
        .map(([member, inner]) => pair(`${name}[${member}]`, inner))
        .join('')
    }
    return `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}&`
  }
  return Object.entries(params)
    .map(([name, value]) => pair(name, value))
    .join('')
}
