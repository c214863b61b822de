import type { ActionCreatorWithPayload, UnknownAction } from '@reduxjs/toolkit'
import { put, select, spawn } from 'typed-redux-saga'
import type { Answer } from '#/data/answers'
import type { Read } from '#/data/records'
import { applyChanges, changedFields } from '#/domain/changes'
import { addDays } from '#/domain/dates'
import type { StoredValues } from '#/domain/record'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { serializeList } from '#/store/cache-text'
import { LocalChanges } from '#/store/local-changes'
import type { RootState } from '#/store/reducers'
import type { WeekQuery } from '#/store/request'
import { HELD_DAYS } from '#/store/week/dates'
import { loadWeekList } from '#/store/week/load-list'
import type { WeekPart } from '#/store/week/sync-state'
import { reloadIfGone } from './reload-if-gone'

interface Lifetime {
  readonly id: string
  readonly finishDate: Date | null
  readonly updatedAt: Date
  data(): StoredValues
  copyWith(changes: object): this
  serialize(): string
}

interface LifetimeTable<Item> {
  storageKey: string
  part?: WeekPart
  repository: {
    listRunning(bounds: { userUid: string; day: Date }, read?: Read): Promise<Answer<Item>>
    update(item: Item, fields: readonly string[]): Promise<boolean>
    bulkDelete(userUid: string, ids: readonly string[]): Promise<void>
  }
  held(state: RootState): Item[]
  fetched: ActionCreatorWithPayload<Item[], string>
  requestVersions(ids: string[], week: WeekQuery): UnknownAction
}

const idsOf = (items: readonly Lifetime[]): string[] => items.map(({ id }) => id)

/**
 * The routines or routine groups that are active in the visible week, those that begin later, and
 * those that ended in the weeks before.
 */
export class LifetimeList<Item extends Lifetime> {
  private readonly changes = new LocalChanges<Item>(item => item.id)

  constructor(private readonly table: LifetimeTable<Item>) {}

  /** Loads the versions of known items at the same time, and those of other items afterwards. */
  *load(week: WeekQuery) {
    const { part, repository, requestVersions, held } = this.table
    const { changes } = this
    const publish = (items: Item[]) => this.publish(items)
    const { userUid, startDate: day } = week
    const runs = ({ finishDate }: Item) => !finishDate || finishDate > day

    changes.loadBegins()
    let asked = idsOf((yield* select(held)).filter(runs))
    if (asked.length > 0) yield* put(requestVersions(asked, week))
    yield* loadWeekList<Item>({
      week,
      part,
      ask: read => repository.listRunning({ userUid, day }, read),
      *take(answer) {
        const items = changes.merge(yield* select(held), answer, runs)
        const ids = idsOf(items.filter(runs))
        if (asked.length === 0 || ids.some(id => !asked.includes(id))) {
          asked = ids
          yield* put(requestVersions(ids, week))
        }
        const oldest = addDays(day, -HELD_DAYS)
        yield* publish(items.filter(({ finishDate }) => !finishDate || finishDate > oldest))
      },
    })
  }

  *add(items: readonly Item[]) {
    for (const { id } of items) this.changes.note(id)
    yield* this.publish([...(yield* select(this.table.held)), ...items])
  }

  /**
   * Updates the store and starts the writes. `saved` resolves when the cloud has them. Only fields
   * that differ from `before`, or else from the store's copy, are written. Items that the store
   * lacks are written, but not added to it.
   */
  *update(items: readonly Item[], before?: readonly Item[]) {
    const held = yield* select(this.table.held)
    const byId = new Map<string, Item>()
    const writes = items.map(item => {
      const isSame = ({ id }: Item) => id === item.id
      const current = held.find(isSame)
      const old = before?.find(isSame) ?? current
      const next = current && old ? applyChanges(current, old, item) : item
      byId.set(item.id, next)
      if (current) this.changes.note(item.id)
      const fields = old ? changedFields(old, item) : Object.keys(item.data())
      return this.table.repository.update(next, fields)
    })
    yield* this.publish(held.map(item => byId.get(item.id) ?? item))
    yield* spawn(reloadIfGone, writes)
    return { saved: Promise.all(writes) }
  }

  *remove(userUid: string, ids: readonly string[]) {
    for (const id of ids) this.changes.note(id)
    const held = yield* select(this.table.held)
    yield* this.publish(held.filter(({ id }) => !ids.includes(id)))
    inBackground(this.table.repository.bulkDelete(userUid, ids))
  }

  /** Ends the members of a group in the store only. The edit of the order saves it. */
  *endWithGroup(ids: readonly string[], finishDate: Date | null) {
    for (const id of ids) this.changes.note(id)
    const held = yield* select(this.table.held)
    const end = (item: Item) =>
      ids.includes(item.id) && !item.finishDate ? item.copyWith({ finishDate }) : item
    yield* this.publish(finishDate ? held.map(end) : held.filter(({ id }) => !ids.includes(id)))
  }

  private *publish(items: Item[]) {
    yield* put(this.table.fetched(items))
    kvStorage.set(this.table.storageKey, serializeList(items))
  }
}
