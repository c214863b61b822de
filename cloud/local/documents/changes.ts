/** The protocol's JSON types. */

export type Fields = Record<string, RawValue>

/**
 * The single key tells the type, which is why code tests it with `in`. Integers travel as strings,
 * because JSON numbers in JavaScript lose precision beyond 2 ** 53.
 */
export type RawValue =
  | { nullValue: null }
  | { booleanValue: boolean }
  | { integerValue: string }
  | { doubleValue: number | 'NaN' | 'Infinity' | '-Infinity' }
  | { timestampValue: string }
  | { stringValue: string }
  | { bytesValue: string }
  | { referenceValue: string }
  | { geoPointValue: { latitude: number; longitude: number } }
  | { arrayValue: { values: RawValue[] } }
  | { mapValue: { fields: Fields } }

/** A document as clients and document triggers receive it. */
export interface RawDocument {
  /** `projects/P/databases/(default)/documents/users/u` */
  name: string
  fields: Fields
  createTime: string
  updateTime: string
}

export interface DocumentChange {
  /** `users/u/routines/r` */
  path: string
  /**
   * Null where the document does not exist: `before` for a creation, `after` for a deletion.
   */
  before: RawDocument | null
  after: RawDocument | null
  time: string
}
