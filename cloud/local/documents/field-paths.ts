/** Reads and changes fields by paths such as `interactionFlag.isGuideShown`. */

import type { Fields, RawValue } from './changes'
import { invalid } from './errors'
import { aText } from './input'

export type FieldPath = readonly string[]

/** Parts that are not plain words are in backticks: a.`b c`. */
const PART = /(?:`((?:[^`\\]|\\[\s\S])+)`|([^`.]+))(?:\.(?=[\s\S])|$)/y

export function readFieldPath(input: unknown): FieldPath {
  const text = aText(input, 'A field path')
  const parts: string[] = []
  PART.lastIndex = 0
  while (PART.lastIndex < text.length) {
    const match = PART.exec(text)
    if (!match) throw invalid(`"${text.slice(0, 100)}" is not a field path.`)
    parts.push(match[1]?.replace(/\\([\s\S])/g, '$1') ?? match[2]!)
  }
  if (!parts.length) throw invalid('A field path is empty.')
  return parts
}

export function fieldAt(fields: Fields, path: FieldPath): RawValue | undefined {
  let at = fields
  for (let i = 0; ; i++) {
    const value = Object.hasOwn(at, path[i]!) ? at[path[i]!] : undefined
    if (!value || i === path.length - 1) return value
    if (!('mapValue' in value)) return undefined
    at = value.mapValue.fields
  }
}

/** Returns a copy with one field set or removed. Missing parents are created as maps. */
export function withField(fields: Fields, path: FieldPath, value: RawValue | undefined): Fields {
  const [name, ...rest] = path as [string, ...string[]]
  const entries = new Map(Object.entries(fields))
  const held = entries.get(name)
  const inner = held && 'mapValue' in held ? held.mapValue.fields : undefined
  if (!rest.length) {
    if (value) entries.set(name, value)
    else entries.delete(name)
  } else if (value || inner) {
    entries.set(name, { mapValue: { fields: withField(inner ?? {}, rest, value) } })
  }
  return Object.fromEntries(entries)
}
