/// <reference types="vite/client" />
/// <reference types="vant" />

interface ImportMetaEnv {
  /** Base address of the REST server; without it the client asks its own origin. */
  readonly VITE_SERVER_URL?: string
  /** Address that takes one uploaded file and answers its public address. */
  readonly VITE_UPLOAD_URL?: string
  /** Address of the PDF template of a contract. */
  readonly VITE_CONTRACT_TEMPLATE_URL?: string
  /** Number of the customer-service hotline. */
  readonly VITE_HOTLINE?: string
}

interface Window {
  /** The home screen's first call, which the head of the page has sent already. */
  askedEarly?: {
    url: string
    reply: Promise<{ status: number; bytes: ArrayBuffer }>
    /** Once the reply has come: the banner's first picture, the largest of the first screenful. */
    picture?: string
  }
}

declare module 'virtual:icon-font.css'
