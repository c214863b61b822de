import { pickFields } from '#/domain/changes'
import { asDate, type RecordKind, type StoredValues } from '#/domain/record'
import { type Query, query, setDoc, where } from '#/platform/documents'
import { type Answer, areConfirmed, asAnswer } from './answers'
import { reported } from './calls'
import {
  collectionAt,
  createAll,
  days,
  documentAt,
  find,
  list,
  type Read,
  readInTime,
  updateFields,
  writeAll,
} from './records'

interface LifetimeRecord {
  id: string
  userUid: string
  finishDate: Date | null
  lifetimeSetAt: Date | null
  data(): StoredValues
}

const LIFETIME = ['finishDate', 'vacationStartDate']

/** Routines and routine groups, with the dates on which they start, end and pause. */
export abstract class LifetimeRepository<Item extends LifetimeRecord> {
  constructor(
    private readonly name: string,
    private readonly Kind: RecordKind<Item>,
    private readonly collection: string,
  ) {}

  protected label(method: string): string {
    return `${this.name}.${method}`
  }

  protected getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/${this.collection}`)
  }

  protected getDocument(userUid: string, id: string) {
    return documentAt(`users/${userUid}/${this.collection}/${id}`)
  }

  protected listWhere(
    method: string,
    userUid: string,
    ...conditions: Parameters<typeof query>[1][]
  ) {
    return this.read(method, query(this.getCollection(userUid), ...conditions), readInTime)
  }

  private async read(method: string, source: Query, read?: Read): Promise<Answer<Item>> {
    const found = await list(this.label(method), this.Kind, source, read)
    return asAnswer(this.withEdits(found), found.isConfirmed)
  }

  /** Applies the unsent edits. */
  protected withEdits(items: readonly Item[]): readonly Item[] {
    return items
  }

  find(userUid: string, id: string): Promise<Item | null> {
    return find(this.label('find'), this.Kind, this.getDocument(userUid, id))
  }

  async set(item: Item): Promise<Item> {
    await reported(this.label('set'), setDoc(this.getDocument(item.userUid, item.id), item.data()))
    return item
  }

  bulkSet(items: Item[]): Promise<void> {
    return createAll(this.label('bulkSet'), items, (batch, item) =>
      batch.set(this.getDocument(item.userUid, item.id), item.data()),
    )
  }

  /**
   * Writes only the named fields (`changedFields`). Resolves to false if the item was deleted, or
   * if another device has ended, paused or resumed it in the meantime.
   */
  update(item: Item, fields: readonly string[]): Promise<boolean> {
    const stored = this.getDocument(item.userUid, item.id)
    const changes = pickFields(item.data(), fields)
    if (!fields.some(name => LIFETIME.includes(name)))
      return updateFields(this.label('update'), stored, changes)
    // Must be later than the version that the person saw, even if its device had a fast clock.
    const lifetimeSetAt = new Date(Math.max(Date.now(), Number(item.lifetimeSetAt) + 1))
    return updateFields(
      this.label('update'),
      stored,
      { ...changes, lifetimeSetAt },
      document => (asDate(document.get('lifetimeSetAt')) ?? 0) > lifetimeSetAt,
    )
  }

  /** The server deletes everything below them. */
  bulkDelete(userUid: string, ids: readonly string[]): Promise<void> {
    return writeAll(this.label('bulkDelete'), [...ids], (batch, id) =>
      batch.delete(this.getDocument(userUid, id)),
    )
  }

  /** Items within both bounds. Null finds items without that date. */
  async listByUserUid(bounds: {
    userUid: string
    finishDateGte?: Date | null
    startDateLte?: Date | null
  }): Promise<Answer<Item>> {
    const { userUid, finishDateGte, startDateLte } = bounds
    const method = 'listByUserUid'
    const [finishing, starting] = await Promise.all([
      finishDateGte === null
        ? this.listOpen(method, userUid)
        : this.listWhere(method, userUid, ...days('finishDate', { from: finishDateGte })),
      startDateLte === null
        ? this.listWhere(method, userUid, where('startDate', '==', null))
        : this.listWhere(method, userUid, ...days('startDate', { to: startDateLte })),
    ])
    const started = new Set(starting.map(item => item.id))
    const items = finishing.filter(item => started.has(item.id))
    return asAnswer(items, areConfirmed([finishing, starting]))
  }

  /** Items without an end, and those that end after the day. */
  async listRunning({ userUid, day }: { userUid: string; day: Date }, read?: Read) {
    const ask = (...conditions: Parameters<typeof query>[1][]) =>
      this.read('listRunning', query(this.getCollection(userUid), ...conditions), read)
    const [open, ending] = await Promise.all([
      ask(where('finishDate', '==', null)),
      ask(...days('finishDate', { after: day })),
    ])
    // An item that was finished between the two answers is in both. The finished one is newer.
    const byId = new Map([...open, ...ending].map(item => [item.id, item]))
    return asAnswer([...byId.values()], areConfirmed([open, ending]))
  }

  /** Items that end after the day. */
  listByFinishDate(bounds: { userUid: string; targetDate: Date }) {
    const after = days('finishDate', { after: bounds.targetDate })
    return this.listWhere('listByFinishDate', bounds.userUid, ...after)
  }

  listAllByNullFinishDate({ userUid }: { userUid: string }) {
    return this.listOpen('listAllByNullFinishDate', userUid)
  }

  private async listOpen(method: string, userUid: string): Promise<Answer<Item>> {
    const found = await this.listWhere(method, userUid, where('finishDate', '==', null))
    const open = found.filter(({ finishDate }) => !finishDate)
    return asAnswer(open, found.isConfirmed)
  }

  /** Items that are paused now or will be. */
  listVacationRoutines({ userUid }: { userUid: string }): Promise<Answer<Item>> {
    const paused = days('vacationStartDate', { after: new Date(0) })
    return this.listWhere('listVacationRoutines', userUid, ...paused)
  }

  listAllByFinishDate(bounds: { userUid: string; targetDate: Date }): Promise<Answer<Item>> {
    return this.listByFinishDate(bounds)
  }
}
