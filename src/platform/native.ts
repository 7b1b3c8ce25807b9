export interface Account {
  username: string
  password: string
}

/**
 * What no browser has, a native shell brings: it sets `window.velmoraShell` to an object with any of these
 * members before the client starts. Whatever is missing answers as not available.
 */
export interface NativeShell {
  /** The id under which push messages reach this phone; empty while it is not known yet. */
  pushClientId?(): Promise<string>
  /** Looks for a newer version of the app and offers it. */
  checkUpgrade?(): void
  /** Hands the server's order data to a payment app; rejects when the payment did not go through. */
  pay?(provider: 'wxpay' | 'alipay', orderInfo: unknown): Promise<void>
  /** Lets the user choose a place on the map, in the coordinates of Chinese maps; nothing when that was cancelled. */
  choosePlace?(): Promise<{ latitude: number; longitude: number } | undefined>
  /** Keeps the account for the next sign-in, in the phone's keychain or keystore. */
  rememberAccount?(account: Account): Promise<void>
  /** The account that `rememberAccount` has kept; nothing when there is none. */
  recallAccount?(): Promise<Account | undefined>
  /** Opens the phone's settings of this app, where permissions are granted. */
  openAppSettings?(): void
}

declare global {
  interface Window {
    velmoraShell?: NativeShell
  }
}

export const nativeShell = (): NativeShell => window.velmoraShell ?? {}

export const pushClientId = async (): Promise<string> => (await nativeShell().pushClientId?.()) ?? ''

export const checkUpgrade = () => nativeShell().checkUpgrade?.()
