/** A name as strangers may read it: 林*岚. Of longer ones the second and the third character are hidden. */
export function maskedName(name?: string | null) {
  const [first = '', ...rest] = name ?? ''
  if (!rest.length) return first && '*'
  if (rest.length === 1) return `${first}*`
  return rest.length === 2 ? `${first}*${rest[1]}` : `${first}**${rest.slice(2).join('')}`
}
