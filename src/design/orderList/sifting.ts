/** One filter of a list, as the filter panel shows it. */
export interface SiftingField {
  title: string
  type: 'text' | 'radio' | 'daterange'
  /** The filter that it sets. */
  key: string
  /** What a "radio" offers. */
  option?: { label: string; value: string | number }[]
}
