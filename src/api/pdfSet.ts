import { request, type Reply } from '@/utils/request'

/** The printed form of a contract or deduction sheet: drawn up by the server, handed in again once signed. */
export const pdfSet = (resource: string) => ({
  /** Answers the address of the document. */
  getPdf: (sheet: object) =>
    request<Reply<string>>({ url: `${resource}/getPdf`, method: 'post', data: sheet }),
  /** The sheet's `uploadFileUrl` is the address of the signed document. */
  uploadPdf: (sheet: object) => request({ url: `${resource}/uploadPdf`, method: 'post', data: sheet }),
})
