import { atom } from 'jotai'

/** The route of the focused screen or tab. Null until the first navigation. */
export const currentRouteNameAtom = atom<string | null>(null)
