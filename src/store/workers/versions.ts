import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import { call, put, select } from 'typed-redux-saga'
import { type Answer, areConfirmed } from '#/data/answers'
import { groupBy } from '#/domain/lists'
import type { RecordKind, StoredValues } from '#/domain/record'
import { editVersions, type VersionEdit } from '#/domain/routines/version-edit'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { deserializeListMap, serializeListMap } from '#/store/cache-text'
import { LocalChanges } from '#/store/local-changes'
import type { RootState } from '#/store/reducers'

interface Version<Self> {
  readonly id: string
  readonly validAfter: Date
  generateId(): string
  data(): StoredValues
  copyWith(changes: object): Self
  serialize(): string
}

interface VersionTable<Item> {
  Kind: RecordKind<Item>
  storageKey: string
  repository: { edit(edit: VersionEdit<Item>): Promise<unknown> }
  /** The id of the routine or group whose version it is. */
  ownerOf(version: Item): string
  listOf(ownerId: string, bounds: { userUid: string; validAfterLte: Date }): Promise<Answer<Item>>
  held(state: RootState): Item[]
  emitted: ActionCreatorWithPayload<Item[], string>
  fetched: ActionCreatorWithPayload<Record<string, Item[]>, string>
}

export interface VersionQuery {
  userUid: string
  /** Versions that begin later are of no use to the week. */
  finishDate: Date
}

/** The dated versions of the week's routines or routine groups. */
export class VersionList<Item extends Version<Item>> {
  private readonly changes: LocalChanges<Item>

  constructor(private readonly table: VersionTable<Item>) {
    this.changes = new LocalChanges(table.ownerOf)
  }

  /** Returns whether the cloud has confirmed the versions. */
  *load(
    ownerIds: readonly string[],
    { userUid, finishDate }: VersionQuery,
    amend: (versions: Item[], isConfirmed: boolean) => Item[] = versions => versions,
  ) {
    this.changes.loadBegins()
    const bounds = { userUid, validAfterLte: finishDate }
    const lists = yield* call(() => Promise.all(ownerIds.map(id => this.table.listOf(id, bounds))))
    const isConfirmed = areConfirmed(lists)
    const versions = this.changes.over(lists.flat())
    yield* put(this.table.emitted(amend(versions, isConfirmed)))
    return isConfirmed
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

  /** First versions of new items. */
  *add(versions: readonly Item[]) {
    for (const version of versions) this.changes.note(this.table.ownerOf(version), [version])
    yield* put(this.table.emitted([...(yield* select(this.table.held)), ...versions]))
  }

  /** Shows new settings at once; the repository brings them into what is stored by then. */
  *edit(edit: VersionEdit<Item>) {
    const { ownerOf, repository, emitted, held } = this.table
    const owner = ownerOf(edit.edited)
    const all = yield* select(held)
    const own = all.filter(version => ownerOf(version) === owner)
    const versions = editVersions(own.length > 0 ? own : edit.seen, edit)
    this.changes.note(owner, versions)
    yield* put(emitted([...all.filter(version => !own.includes(version)), ...versions]))
    inBackground(repository.edit(edit))
  }
}
