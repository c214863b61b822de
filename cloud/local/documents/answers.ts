/*
 * Builds the protocol's form of a stored document: the full name in place of the path, timestamps
 * for both times and either all fields or a chosen few. For a choice, whole top-level fields are
 * collected first. Nested paths are then added to that result one by one.
 */
import type { Fields, RawDocument } from './changes'
import { type FieldPath, fieldAt, withField } from './field-paths'
import type { Names } from './names'
import { toTimestamp } from './times'
import type { StoredDocument } from './writes'

export function toRaw(document: StoredDocument, names: Names, only?: FieldPath[]): RawDocument {
  return {
    name: names.nameOf(document.path),
    fields: only ? pick(document.fields, only) : document.fields,
    createTime: toTimestamp(document.createTime),
    updateTime: toTimestamp(document.updateTime),
  }
}

/** Skips paths that are not stored fields, such as the document's id. */
function pick(fields: Fields, paths: FieldPath[]): Fields {
  const isTop = ({ length }: FieldPath) => length === 1
  const values = paths.filter(isTop).flatMap(path => {
    const value = fieldAt(fields, path)
    return value ? [[path[0], value]] : []
  })
  // With the paths `c` and `a.b`, the result starts as `{ c }` and then gains `a` holding just
  // `b`.
  return paths
    .filter(path => !isTop(path))
    .reduce<Fields>((picked, path) => {
      const value = fieldAt(fields, path)
      return value ? withField(picked, path, value) : picked
    }, Object.fromEntries(values))
}
