import type { ControlItem, Selections } from '@/api/selections'

/** A video or a document that has to be seen before work is taken. */
export interface StudyItem {
  url?: string
}

/** What the control items of a piece of work have to be studied for: their videos and documents, safety first. */
export const studySteps = (
  { ehsSelectList, riskSelectList, qualitySelectList }: Selections,
  concerns: (item: ControlItem) => boolean = () => true,
): StudyItem[] =>
  [...ehsSelectList, ...riskSelectList, ...qualitySelectList]
    .filter(concerns)
    .flatMap(({ videoUrl, fileUrl }) => [videoUrl, fileUrl])
    .filter(Boolean)
    .map((url) => ({ url }))
