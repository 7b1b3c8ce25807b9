/** A file on the phone, named by a path that lives as long as the app. */
export interface LocalFile {
  path: string
  name: string
}

const kept = new Map<string, File>()

/** Gives a path to a picked, drawn or downloaded file. */
export function keepFile(content: Blob, name: string): LocalFile {
  const file = new File([content], name, { type: content.type })
  const path = URL.createObjectURL(file)
  kept.set(path, file)
  return { path, name }
}

const documentTypes = {
  pdf: 'application/pdf',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
}

type DocumentType = keyof typeof documentTypes

/** Keeps a document that the server has drawn. */
export function keepDocument(content: ArrayBuffer, name: `${string}.${DocumentType}`) {
  const type = name.split('.').pop() as DocumentType
  return keepFile(new Blob([content], { type: documentTypes[type] }), name)
}

export function fileContent(path: string): File {
  const file = kept.get(path)
  if (!file) throw new Error(`No file is kept under ${path}`)
  return file
}

/** Frees the memory of a file that is needed no more. */
export function dropFile(path: string) {
  URL.revokeObjectURL(path)
  kept.delete(path)
}

/** The phone keeps the file, or opens it with a fitting app. */
export function downloadFile(path: string) {
  const link = document.createElement('a')
  link.href = path
  link.download = fileContent(path).name
  link.click()
}

/** Lets the user send the file on or keep it, with what the phone offers for that. */
export async function shareFile(path: string): Promise<void> {
  const files = [fileContent(path)]
  if (!navigator.canShare?.({ files })) return downloadFile(path)
  try {
    await navigator.share({ files })
  } catch (failure) {
    // Otherwise the user has changed their mind.
    if ((failure as Error).name !== 'AbortError') downloadFile(path)
  }
}
