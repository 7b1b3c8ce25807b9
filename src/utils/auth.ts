import { config } from '@/settings'
import { storage } from '@/platform/storage'

const tokenKey = 'App-Token'

/** The bearer token of the signed-in user; the empty text when nobody is signed in. */
export const getToken = () => storage.get(tokenKey)
export const setToken = (token: string) => storage.set(tokenKey, token)
export const removeToken = () => storage.remove(tokenKey)

export function tokenHeader(): Record<string, string> {
  const token = getToken()
  return token ? { Authorization: `Bearer ${token}` } : {}
}

/** The token is for the configured server alone; every other address is asked without it. */
export const isOwnServer = (address: string) =>
  new URL(address, location.href).href.startsWith(`${config.baseUrl}/`)
