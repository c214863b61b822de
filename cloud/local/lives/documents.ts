import { addDays, startOfDay } from '#/domain/dates'
import type { StoredValues } from '#/domain/record'

interface StoredRecord {
  data(): StoredValues
}

export class Documents extends Map<string, StoredValues> {
  put(path: string, record: StoredRecord): void {
    this.set(path, record.data())
  }

  /** Stores the public copy and the owner's complete one, in two sibling collections. */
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

/** An invented person and the days that their data covers. */
export class Lifetime {
  readonly today = startOfDay(new Date())
  readonly start: Date
  readonly path: string
  readonly base: { userUid: string; createdAt: Date; updatedAt: Date }

  constructor(
    readonly userUid: string,
    /** Includes today. */
    readonly days: number,
  ) {
    this.start = addDays(this.today, 1 - days)
    this.path = `users/${userUid}`
    this.base = { userUid, createdAt: this.start, updatedAt: this.start }
  }
}
