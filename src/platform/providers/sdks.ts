import type { LineProfile, Providers } from './logins'

/** The providers' own packages run on phones only. */
export const sdks: Partial<Providers> = {}

export const getLineProfile = async (): Promise<LineProfile | null> => null

export const fetchDeferredAppLink = async (): Promise<string | null> => null
