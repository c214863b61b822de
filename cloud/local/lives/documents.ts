import { addDays, startOfDay } from '#/domain/dates'
import type { StoredValues } from '#/domain/record'

interface StoredRecord {
  data(): StoredValues
}

/** What a life leaves behind, by path. */
export class Documents extends Map<string, StoredValues> {
  put(path: string, record: StoredRecord): void {
    this.set(path, record.data())
  }

  /** The copy for everybody and the owner's whole one, in two collections side by side. */
  putTwins(
    parent: string,
    name: string,
    id: string,
    record: StoredRecord & { publicData(): StoredValues },
  ): void {
    this.set(`${parent}/${name}/${id}`, record.publicData())
    this.set(`${parent}/private_${name}/${id}`, record.data())
  }
}

/** Whose life it is, and when. */
export class Lifetime {
  readonly today = startOfDay(new Date())
  readonly start: Date
  /** Where the person's documents are. */
  readonly path: string
  /** What every record carries. */
  readonly base: { userUid: string; createdAt: Date; updatedAt: Date }

  constructor(
    readonly userUid: string,
    /** Today included. */
    readonly days: number,
  ) {
    this.start = addDays(this.today, 1 - days)
    this.path = `users/${userUid}`
    this.base = { userUid, createdAt: this.start, updatedAt: this.start }
  }
}
