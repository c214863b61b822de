/**
 * Fields of documents that other people write. Such documents can contain anything, so each value
 * is converted to its type when it is read. A map in place of a text must never reach a screen.
 */
import { plain, type StoredValues } from './record'

export const isText = (stored: unknown): stored is string => typeof stored === 'string'
export const isNumber = (stored: unknown): stored is number => Number.isFinite(stored)
export const isMap = (stored: unknown): stored is StoredValues =>
  typeof stored === 'object' && stored !== null && !Array.isArray(stored)

export const asText = (stored: unknown): string => (isText(stored) ? stored : '')
export const asTextOrNull = (stored: unknown): string | null => (isText(stored) ? stored : null)
export const asNumber = (stored: unknown): number => (isNumber(stored) ? stored : 0)
export const asNumberOrNull = (stored: unknown): number | null => (isNumber(stored) ? stored : null)
export const asMap = (stored: unknown): StoredValues => (isMap(stored) ? stored : {})

/** Drops entries of the wrong type. */
export const asListOf =
  <Entry>(isEntry: (stored: unknown) => stored is Entry) =>
  (stored: unknown): Entry[] =>
    Array.isArray(stored) ? stored.filter(isEntry) : []

export const asTexts = asListOf(isText)

export const text = () => plain(asText)
export const texts = <Text extends string = string>() => plain(stored => asTexts(stored) as Text[])
/** The longest emoji have a length of 15. A long text in their place would fill the screen. */
const LONGEST_EMOJI = 20

export const emoji = () =>
  plain(stored => (asText(stored).length <= LONGEST_EMOJI ? asText(stored) : ''))
export const numeric = () => plain(asNumber)
export const numericOrNull = () => plain(asNumberOrNull)
export const yesOrNo = () => plain(stored => stored === true)
