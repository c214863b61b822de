import { atom } from 'jotai'

/** The focused screen's route, tabs included; null until the first change of the navigation. */
export const currentRouteNameAtom = atom<string | null>(null)
