import type { LineProfile, Providers } from './logins'

/** The providers' SDKs only run on phones. */
export const sdks: Partial<Providers> = {}

export const getLineProfile = async (): Promise<LineProfile | null> => null

export const fetchDeferredAppLink = async (): Promise<string | null> => null
