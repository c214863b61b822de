/** Converts between paths (`users/u`) and full names (`projects/P/…/documents/users/u`). */
import { invalid, StatusError } from './errors'
import { aText } from './input'

/**
 * Both limits count bytes in UTF-8, not characters: an "é" counts twice.
 */
const MAX_ID_BYTES = 1500
const MAX_PATH_BYTES = 6 * 1024

export class Names {
  readonly database: string
  readonly root: string

  constructor(readonly project: string) {
    this.database = `projects/${project}/databases/(default)`
    this.root = `${this.database}/documents`
  }

  nameOf(path: string): string {
    return `${this.root}/${path}`
  }

  /**
   * Paths alternate between collections and ids, so a document has an even number of parts:
   * `users/u` passes, `users/u/routines` doesn't.
   */
  documentPath(name: unknown): string {
    const path = this.path(name)
    if (path.split('/').length % 2) throw invalid(`"${path}" is not the path of a document.`)
    return path
  }

  /** The path of a collection's parent: a document, or '' for the database's root. */
  parentPath(name: unknown): string {
    return name === this.root ? '' : this.documentPath(name)
  }

  /**
   * Names of another project or database are reported as not found, any other text as invalid.
   */
  private path(name: unknown): string {
    const text = aText(name, 'A document name')
    if (!text.startsWith(`${this.root}/`)) {
      if (text.startsWith('projects/'))
        throw new StatusError('NOT_FOUND', `This server keeps ${this.database} only.`)
      throw invalid('A document name must begin with "projects/".')
    }
    const path = text.slice(this.root.length + 1)
    if (Buffer.byteLength(path) > MAX_PATH_BYTES) throw invalid('A document path is too long.')
    path.split('/').forEach(checkId)
    return path
  }
}

export function checkId(id: string): void {
  if (!id) throw invalid('A document path has an empty part.')
  // The `s` flag lets the dot match line breaks too, so they can't hide a reserved id such as
  // `__a__`. The slash matters for callers that pass an id which wasn't split from a path.
  if (id === '.' || id === '..' || /^__.*__$/s.test(id) || id.includes('/'))
    throw invalid(`"${id.slice(0, 100)}" cannot be an id.`)
  if (Buffer.byteLength(id) > MAX_ID_BYTES) throw invalid('An id is longer than 1500 bytes.')
  // A lone surrogate has no UTF-8 form, so it would be stored as another character.
  if (!id.isWellFormed()) throw invalid('An id is not valid text.')
}

/**
 * Needs a path with a slash: `users/u/routines/r` gives `users/u/routines` and `r`.
 */
export function splitPath(path: string): { parent: string; id: string } {
  const cut = path.lastIndexOf('/')
  return { parent: path.slice(0, cut), id: path.slice(cut + 1) }
}

/** `routines` for `users/u/routines`. */
export const collectionId = (parent: string) => parent.slice(parent.lastIndexOf('/') + 1)
