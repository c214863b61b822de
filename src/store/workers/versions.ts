import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import { put, select } from 'typed-redux-saga'
import type { Answer } from '#/data/answers'
import type { Read } from '#/data/records'
import { groupBy } from '#/domain/lists'
import type { RecordKind, StoredValues } from '#/domain/record'
import { editVersions, type VersionEdit } from '#/domain/routines/version-edit'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { deserializeListMap, serializeListMap } from '#/store/cache-text'
import { LocalChanges } from '#/store/local-changes'
import type { RootState } from '#/store/reducers'
import type { WeekQuery } from '#/store/request'
import { loadWeekList } from '#/store/week/load-list'
import type { WeekPart } from '#/store/week/sync-state'

interface Version<Self> {
  readonly id: string
  readonly validAfter: Date
  readonly updatedAt: Date
  generateId(): string
  data(): StoredValues
  publicData(): StoredValues
  copyWith(changes: object): Self
  serialize(): string
}

interface VersionTable<Item> {
  Kind: RecordKind<Item>
  storageKey: string
  part?: WeekPart
  repository: {
    listOf(userUid: string, ownerIds: readonly string[], read?: Read): Promise<Answer<Item>>
    edit(edit: VersionEdit<Item>): Promise<unknown>
  }
  /** The routines or groups in the store. */
  owners(state: RootState): readonly { id: string }[]
  /** The id of the version's routine or group. */
  ownerOf(version: Item): string
  held(state: RootState): Item[]
  emitted: ActionCreatorWithPayload<Item[], string>
  fetched: ActionCreatorWithPayload<Record<string, Item[]>, string>
}

/** The dated versions of the routines or routine groups in the store. */
export class VersionList<Item extends Version<Item>> {
  private readonly changes: LocalChanges<Item>

  constructor(private readonly table: VersionTable<Item>) {
    this.changes = new LocalChanges(table.ownerOf)
  }

  *load(ownerIds: readonly string[], week: WeekQuery) {
    const { part, repository, owners, ownerOf, held, emitted } = this.table
    const { changes } = this
    changes.loadBegins()
    yield* loadWeekList<Item>({
      week,
      part,
      ask: read => repository.listOf(week.userUid, ownerIds, read),
      *take(answer) {
        const isAskedFor = (version: Item) => ownerIds.includes(ownerOf(version))
        const versions = changes.merge(yield* select(held), answer, isAskedFor)
        const heldIds = new Set((yield* select(owners)).map(({ id }) => id))
        yield* put(emitted(versions.filter(version => heldIds.has(ownerOf(version)))))
      },
    })
  }

  *combine() {
    const versions = yield* select(this.table.held)
    const byOwner = Object.fromEntries(groupBy(versions, this.table.ownerOf))
    yield* put(this.table.fetched(byOwner))
    kvStorage.set(this.table.storageKey, serializeListMap(byOwner))
  }

  *hydrate(text: string) {
    yield* put(this.table.emitted(Object.values(deserializeListMap(this.table.Kind, text)).flat()))
  }

  /** Adds the first versions of new items. */
  *add(versions: readonly Item[]) {
    for (const version of versions) this.changes.note(this.table.ownerOf(version))
    yield* put(this.table.emitted([...(yield* select(this.table.held)), ...versions]))
  }

  /** Shows new settings immediately. The repository saves them. */
  *edit(edit: VersionEdit<Item>) {
    const { ownerOf, repository, emitted, held } = this.table
    const owner = ownerOf(edit.edited)
    const all = yield* select(held)
    const own = all.filter(version => ownerOf(version) === owner)
    const versions = editVersions(own.length > 0 ? own : edit.seen, edit)
    this.changes.note(owner)
    yield* put(emitted([...all.filter(version => !own.includes(version)), ...versions]))
    inBackground(repository.edit(edit))
  }
}
