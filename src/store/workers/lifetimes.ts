import type { ActionCreatorWithPayload, UnknownAction } from '@reduxjs/toolkit'
import { call, put, select } from 'typed-redux-saga'
import { type Answer, areConfirmed } from '#/data/answers'
import { applyChanges, changedFields } from '#/domain/changes'
import type { StoredValues } from '#/domain/record'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { serializeList } from '#/store/cache-text'
import { LocalChanges } from '#/store/local-changes'
import type { RootState } from '#/store/reducers'
import type { WeekQuery } from '#/store/request'

interface Lifetime {
  readonly id: string
  readonly startDate: Date | null
  readonly finishDate: Date | null
  readonly vacationStartDate?: Date | null
  data(): StoredValues
  copyWith(changes: object): this
  serialize(): string
}

interface Bounds {
  userUid: string
  targetDate: Date
}

type ListAction<Item> = ActionCreatorWithPayload<Item[], string>

interface LifetimeTable<Item> {
  storageKey: string
  repository: {
    listByStartDateWithNullFinishDate(bounds: Bounds): Promise<Answer<Item>>
    listByFinishDate(bounds: Bounds): Promise<Answer<Item>>
    update(item: Item, fields: readonly string[]): Promise<void>
    bulkDelete(userUid: string, ids: readonly string[]): Promise<void>
  }
  held(state: RootState): Item[]
  /** The two lists of the last load; null while one of them is under way. */
  loaded(state: RootState): { notFinished: Item[]; finished: Item[] } | null
  notFinishedEmitted: ListAction<Item>
  finishedEmitted: ListAction<Item>
  fetched: ListAction<Item>
  requestVersions(ids: string[], week: { userUid: string; finishDate: Date }): UnknownAction
}

/** The week's routines or routine groups, from the cache, the cloud and the person's own hand. */
export class LifetimeList<Item extends Lifetime> {
  private readonly changes = new LocalChanges<Item>(item => item.id)

  constructor(private readonly table: LifetimeTable<Item>) {}

  /** Returns whether the cloud has confirmed the lists. */
  *load({ userUid, startDate, finishDate }: WeekQuery) {
    const { repository, notFinishedEmitted, finishedEmitted } = this.table
    const showsInWeek = (item: Item) =>
      !(item.startDate && item.startDate > finishDate) &&
      !(item.vacationStartDate && item.vacationStartDate <= startDate)

    this.changes.loadBegins()
    const [notFinished, finished] = yield* call(() =>
      Promise.all([
        repository.listByStartDateWithNullFinishDate({ userUid, targetDate: finishDate }),
        repository.listByFinishDate({ userUid, targetDate: startDate }),
      ]),
    )
    yield* put(notFinishedEmitted(notFinished.filter(showsInWeek)))
    yield* put(finishedEmitted(finished.filter(showsInWeek)))
    return areConfirmed([notFinished, finished])
  }

  /** Both lists of a load come in one turn and are joined once, after it. */
  *combine() {
    yield* call(() => Promise.resolve())
    const state = yield* select((root: RootState) => root)
    const lists = this.table.loaded(state)
    const userUid = state.user.profile?.userUid
    if (!lists || !userUid) return
    // An item that was finished between the two answers is in both; the finished one is newer.
    const byId = new Map([...lists.notFinished, ...lists.finished].map(item => [item.id, item]))
    const items = this.changes.over([...byId.values()])
    const ids = items.map(({ id }) => id)
    yield* put(this.table.requestVersions(ids, { userUid, finishDate: state.home.finishDate }))
    yield* this.publish(items)
  }

  *add(items: readonly Item[]) {
    for (const item of items) this.changes.note(item.id, [item])
    yield* this.publish([...(yield* select(this.table.held)), ...items])
  }

  /**
   * Changes the store and starts the writes; the promise tells when the cloud has them. What has
   * changed is told by the copies `before`, or else by the held ones; of an item that has neither,
   * all is written. Items that the week does not hold stay out of it.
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
      this.changes.note(item.id, [next])
      const fields = old ? changedFields(old, item) : Object.keys(item.data())
      return this.table.repository.update(next, fields)
    })
    yield* this.publish(held.map(item => byId.get(item.id) ?? item))
    return { saved: Promise.all(writes) }
  }

  *remove(userUid: string, ids: readonly string[]) {
    for (const id of ids) this.changes.note(id, [])
    const held = yield* select(this.table.held)
    yield* this.publish(held.filter(({ id }) => !ids.includes(id)))
    inBackground(this.table.repository.bulkDelete(userUid, ids))
  }

  private *publish(items: Item[]) {
    yield* put(this.table.fetched(items))
    kvStorage.set(this.table.storageKey, serializeList(items))
  }
}
