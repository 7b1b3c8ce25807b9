/** A photo of a site report with what is to be seen on it; either can be missing. */
export interface Photo {
  imgUrl: string
  text: string
}

export const blankPhotos = (count: number): Photo[] =>
  Array.from({ length: count }, () => ({ imgUrl: '', text: '' }))

/**
 * Photos as a record stores them, in two texts: `const [abarbeitungImg, abarbeitungText] = joinPhotoPair(photos)`.
 * A comma parts two captions there, so a typed one is written as its Chinese sister.
 */
export const joinPhotoPair = (photos: Photo[]): [addresses: string, captions: string] => [
  photos.map(({ imgUrl }) => imgUrl).join(','),
  photos.map(({ text }) => text.replaceAll(',', '，')).join(','),
]

/** The photos of a record, and the captions that were filed without one; none where neither is left. */
export function splitPhotoPair(addresses?: string | null, captions?: string | null): Photo[] {
  const texts = (captions ?? '').split(',')
  const photos = (addresses ?? '').split(',').map((imgUrl, index) => ({ imgUrl, text: texts[index] ?? '' }))
  return photos.some(({ imgUrl, text }) => imgUrl || text) ? photos : []
}
