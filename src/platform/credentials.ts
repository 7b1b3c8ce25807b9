export interface Account {
  username: string
  password: string
}

interface StoredPassword extends Credential {
  password: string
}

declare global {
  interface Window {
    /** Missing in browsers that remember passwords only by filling in the fields of a form. */
    PasswordCredential?: new (account: { id: string; password: string }) => StoredPassword
  }
}

/** Offers the account to the password store of the browser; answers false where it takes none. */
export async function rememberAccount({ username, password }: Account): Promise<boolean> {
  try {
    if (!window.PasswordCredential) return false
    await navigator.credentials.store(new window.PasswordCredential({ id: username, password }))
    return true
  } catch (failure) {
    console.warn('The password could not be remembered', failure)
    return false
  }
}

/** The remembered account, if there is one that may be read. */
export async function recallAccount(): Promise<Account | undefined> {
  try {
    if (!window.PasswordCredential) return
    const request = { password: true, mediation: 'optional' } as CredentialRequestOptions
    const stored = (await navigator.credentials.get(request)) as StoredPassword | null
    return stored ? { username: stored.id, password: stored.password } : undefined
  } catch (failure) {
    console.warn('The remembered password could not be read', failure)
  }
}
