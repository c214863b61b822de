/**
 * The fields by which a query finds and sorts documents. A document's key joins the keys of these
 * fields, so that the results of a query are one range of keys. A document that lacks one of the
 * fields has no key and is never a result.
 */
import type { Fields } from './changes'
import { fieldAt, readFieldPath } from './field-paths'
import { invertKey, keyOf, referenceKey } from './order'

export const ID = '__name__'

export interface Candidate {
  path: string
  fields: Fields
}

export interface Order {
  field: string
  descending: boolean
}

type KeyReader = (document: Candidate) => string | undefined

export class Shape {
  private readonly readers: KeyReader[]

  constructor(
    readonly equal: string[],
    readonly orders: Order[],
  ) {
    this.readers = [
      ...equal.map(readerOf),
      ...orders.map(({ field, descending }) => {
        const read = readerOf(field)
        return descending ? (document: Candidate) => inverted(read(document)) : read
      }),
    ]
  }

  static parse(text: string): Shape {
    const { equal, orders } = JSON.parse(text) as Shape
    return new Shape(equal, orders)
  }

  toString(): string {
    return JSON.stringify({ equal: this.equal, orders: this.orders })
  }

  keyOf(document: Candidate): string | undefined {
    let key = ''
    for (const read of this.readers) {
      const part = read(document)
      if (part === undefined) return undefined
      key += part
    }
    return key
  }
}

export function readerOf(field: string): KeyReader {
  if (field === ID) return ({ path }) => referenceKey(path)
  const path = readFieldPath(field)
  return ({ fields }) => {
    const value = fieldAt(fields, path)
    return value && keyOf(value)
  }
}

const inverted = (key: string | undefined) => key && invertKey(key)
