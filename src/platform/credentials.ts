import { nativeShell, type Account } from './native'

interface StoredPassword extends Credential {
  password: string
}

declare global {
  interface Window {
    /** Missing in browsers that remember passwords only by filling in the fields of a form. */
    PasswordCredential?: new (account: { id: string; password: string }) => StoredPassword
  }
}

/** Whether this phone has a safe place for a password that the app can use. */
export const keepsPasswords = () => Boolean(nativeShell().rememberAccount ?? window.PasswordCredential)

/** Offers the account to the password store of the phone or browser, where there is one. */
export async function rememberAccount(account: Account): Promise<void> {
  const { username: id, password } = account
  try {
    const shell = nativeShell()
    if (shell.rememberAccount) await shell.rememberAccount(account)
    else if (window.PasswordCredential) {
      await navigator.credentials.store(new window.PasswordCredential({ id, password }))
    }
  } catch (failure) {
    console.warn('The password could not be remembered', failure)
  }
}

/** The remembered account, if there is one that may be read. */
export async function recallAccount(): Promise<Account | undefined> {
  try {
    const shell = nativeShell()
    if (shell.recallAccount) return await shell.recallAccount()
    if (!window.PasswordCredential) return
    const request = { password: true, mediation: 'optional' } as CredentialRequestOptions
    const stored = (await navigator.credentials.get(request)) as StoredPassword | null
    return stored ? { username: stored.id, password: stored.password } : undefined
  } catch (failure) {
    console.warn('The remembered password could not be read', failure)
  }
}
