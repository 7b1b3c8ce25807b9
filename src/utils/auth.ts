import { storage } from '@/platform/storage'

const tokenKey = 'App-Token'

/** The bearer token of the signed-in user; the empty text when nobody is signed in. */
export const getToken = () => storage.get(tokenKey)
export const setToken = (token: string) => storage.set(tokenKey, token)
export const removeToken = () => storage.remove(tokenKey)
