/**
 * Optimistic updates of what several phones change as a whole, such as an order. A phone's copy may
 * be old, so the edit is written and not its outcome: it is kept here, over restarts, until the cloud
 * can be reached, and then applied to what is stored by that time. Meanwhile all answers show it.
 * What is stored tells which edits it contains, so each counts exactly once (is idempotent).
 * An edit belongs to one person, and waits for them when somebody else uses the phone.
 */
import { safeParseJSON } from '#/domain/json'
import type { Stamp, Stamped } from '#/domain/last-edits'
import { wait } from '#/domain/wait'
import { currentUser, ready } from '#/platform/accounts'
import { reportError } from '#/platform/diagnostics'
import {
  type DocumentReference,
  type DocumentSnapshot,
  database,
  getDocFromServer,
  runTransaction,
  type Transaction,
  waitForPendingWrites,
} from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { makeRoomForWrite } from '#/platform/storage-room'
import { uuid } from '#/platform/uuid'
import { untilCloudAnswers } from './answers'

export type Kept<Edit> = Stamped<Edit>

interface EditTable<Edit> {
  /** What they are called in the phone's storage and in reports. */
  name: string
  /** The id of the person whose edit it is. */
  ownerOf(edit: Edit): string
  /** Edits of one thing are applied together, and wait for each other. */
  thingOf(edit: Edit): string
  /**
   * Applies those that the stored thing lacks, oldest first, and answers with what the phone has to
   * read anew to show them; with nothing if the thing is gone.
   */
  apply(edits: Kept<Edit>[]): Promise<DocumentReference[] | undefined>
  /** What the cloud refuses goes along with the next edit, since the person has written it. */
  keepsRefused?: boolean
  /** They only follow from what the person did, which is stored elsewhere, and so comes first. */
  causes?(): Promise<unknown>
  /**
   * What may wait here for its person when they log out, readable for whoever uses the phone next: a
   * tap, without the words around it. Everything else keeps them in.
   */
  leaveBehind?(edit: Edit): Edit | undefined
}

/** A failure without a code is our own. */
const REFUSALS = ['undefined', 'permission-denied', 'invalid-argument', 'not-found', 'out-of-range']

/** The cloud will say the same next time, as opposed to a missing network or a busy document. */
export const isRefused = (error: unknown): boolean => {
  const code = String((error as { code?: unknown } | null)?.code)
  return REFUSALS.some(refusal => code.endsWith(refusal))
}

const STAMP_KEY = 'lastEditStamp'

/** Other tabs number theirs in the same place. After a crash the storage may have an older one. */
function nextStamp(): Stamp {
  const last = safeParseJSON<Stamp>(kvStorage.getString(STAMP_KEY) ?? 'null')
  const device = last?.device ?? uuid().slice(0, 8)
  const stamp = { device, number: Math.max((last?.number ?? 0) + 1, Date.now()) }
  kvStorage.set(STAMP_KEY, JSON.stringify(stamp))
  return stamp
}

/** Of a thing whose edits have failed. */
interface Pause {
  failures: number
  until: number
}

const A_MOMENT = 1_000
const LONGEST_PAUSE = 10 * 60_000
const MOST_AT_ONCE = 10
/** Rather a fault than a moment's trouble. */
const FAILURES_TO_REPORT = 4

/** Backs off: longer each time, and not as long for everybody, or all would return at once. */
function pauseAfter(failures: number): Pause {
  const longest = Math.min(A_MOMENT * 2 ** failures, LONGEST_PAUSE)
  return { failures, until: performance.now() + longest * (0.5 + Math.random() / 2) }
}

const kinds: OptimisticEdits<never>[] = []

export class OptimisticEdits<Edit> {
  private readonly followers = new Map<number, (isStored: boolean) => void>()
  private readonly listeners = new Set<() => void>()
  private readonly pauses = new Map<string, Pause>()
  private sending: Promise<void> | undefined
  /** Stored, but still laid over the phone's copies, until these are as new. By their numbers. */
  private readonly refreshing = new Map<number, Promise<void>>()

  constructor(private readonly table: EditTable<Edit>) {
    kinds.push(this as unknown as OptimisticEdits<never>)
    // Older versions of the app kept them in one list.
    this.keep(safeParseJSON<Kept<Edit>[]>(kvStorage.getString(table.name)) ?? [])
    kvStorage.delete(table.name)
  }

  /** Something that the person did exists here alone. */
  get isPrecious(): boolean {
    return !this.table.causes && this.waiting.length > 0
  }

  /** Somebody who logs out may never come back to this phone. */
  get keepsPersonIn(): boolean {
    return this.isPrecious && this.waiting.some(({ edit }) => !this.table.leaveBehind?.(edit))
  }

  /** For when their people have left. What can only wait whole does so: it exists here alone. */
  get left(): Kept<Edit>[] {
    return this.read().map(kept => ({
      ...kept,
      edit: this.table.leaveBehind?.(kept.edit) ?? kept.edit,
    }))
  }

  /** Oldest first. An answer may have some of them already: it tells by its `lastEdits`. */
  get waiting(): Kept<Edit>[] {
    const user = currentUser()
    // Until the session has been read, whoever asks for their own edits is its person.
    return this.read().filter(({ edit }) => !user || this.table.ownerOf(edit) === user.uid)
  }

  /** Calls back whenever `waiting` has changed, until the returned function is called. */
  onChange(listener: () => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /** Tells whether the cloud has taken it, however long that takes. */
  add(edit: Edit): Promise<boolean> {
    makeRoomForWrite()
    const stamp = nextStamp()
    this.keep([{ ...stamp, edit }])
    this.pauses.delete(this.table.thingOf(edit))
    const isStored = new Promise<boolean>(resolve => this.followers.set(stamp.number, resolve))
    void this.untilStored()
    return isStored
  }

  /** Resolves when nothing waits any more that the cloud would take. */
  async send(): Promise<void> {
    do {
      await this.untilStored()
      await Promise.all(this.refreshing.values())
    } while (this.refreshing.size > 0)
  }

  /** Resolves when the cloud has all that it would take, whatever the phone's copies show. */
  async untilStored(): Promise<void> {
    if (!this.sending && this.read().length > 0) this.sending = this.sendAll()
    await this.sending
  }

  /** For what the person has deleted. */
  dropThing(thing: string): void {
    this.drop(this.read().filter(({ edit }) => this.table.thingOf(edit) === thing))
  }

  /** For an account that is gone. */
  forget(userUid: string): void {
    this.drop(this.read().filter(({ edit }) => this.table.ownerOf(edit) === userUid))
  }

  private async sendAll(): Promise<void> {
    try {
      // The session may not have been read yet.
      await ready()
      for (let open = this.listOpen(); open[0]; open = this.listOpen()) {
        const due = open.filter(({ edit }) => this.pauseOf(edit) <= performance.now())
        const things = [...new Set(due.map(({ edit }) => this.table.thingOf(edit)))]
        if (things.length === 0) await wait(A_MOMENT)
        else await Promise.all(things.slice(0, MOST_AT_ONCE).map(thing => this.sendThing(thing)))
      }
    } finally {
      this.sending = undefined
    }
  }

  private pauseOf(edit: Edit): number {
    return this.pauses.get(this.table.thingOf(edit))?.until ?? 0
  }

  /** What the person who is signed in can send. */
  private listOpen(): Kept<Edit>[] {
    const uid = currentUser()?.uid
    return this.read().filter(
      ({ edit, number }) =>
        this.table.ownerOf(edit) === uid &&
        this.pauseOf(edit) < Infinity &&
        !this.refreshing.has(number),
    )
  }

  private async sendThing(thing: string): Promise<void> {
    // An edit can be of something that is still to be sent, or only begins to be in this turn.
    await wait(0)
    const session = currentUser()
    let edits: Kept<Edit>[] = []
    try {
      await untilCloudAnswers()
      edits = this.listOpen().filter(({ edit }) => this.table.thingOf(edit) === thing)
      if (edits.length === 0) return
      // What is done meanwhile goes next time: what it follows from may still be on its way.
      await Promise.all([waitForPendingWrites(database), this.table.causes?.()])
      const changed = await this.table.apply(edits)
      const refreshed = this.refresh(thing, edits, changed)
      for (const { number } of edits) this.refreshing.set(number, refreshed)
    } catch (error) {
      // It may be somebody else, or nobody, who was refused, although the person is back by now.
      if (isRefused(error) && currentUser() === session) this.giveUp(thing, edits, error)
      else this.pause(thing, error)
    }
  }

  private async refresh(thing: string, edits: Kept<Edit>[], changed?: DocumentReference[]) {
    try {
      // Past these answers the client has told all listeners of everything older.
      await Promise.all((changed ?? []).map(getDocFromServer))
      await wait(0)
      this.drop(edits)
      // Whoever reads anew now must not find them laid over the answer.
      this.tell(edits, changed !== undefined)
      this.pauses.delete(thing)
    } catch (error) {
      this.pause(thing, error)
    }
    for (const { number } of edits) this.refreshing.delete(number)
    // After a failure they are sent again, which changes nothing but the copies.
    await this.untilStored()
  }

  private giveUp(thing: string, edits: Kept<Edit>[], error: unknown): void {
    reportError(error, this.table.name)
    if (this.table.keepsRefused) this.pauses.set(thing, { failures: 0, until: Infinity })
    else this.drop(edits)
    this.tell(edits, false)
  }

  private pause(thing: string, error: unknown): void {
    const pause = pauseAfter((this.pauses.get(thing)?.failures ?? 0) + 1)
    this.pauses.set(thing, pause)
    if (pause.failures === FAILURES_TO_REPORT) reportError(error, this.table.name)
  }

  private tell(edits: Kept<Edit>[], isStored: boolean): void {
    for (const { number } of edits) {
      this.followers.get(number)?.(isStored)
      this.followers.delete(number)
    }
  }

  /** Each has a key of its own, so that several tabs can add and drop theirs at once. */
  private keyOf({ device, number }: Stamp): string {
    return `${this.table.name}/${device}/${number}`
  }

  private read(): Kept<Edit>[] {
    return kvStorage
      .keys(`${this.table.name}/`)
      .flatMap(key => safeParseJSON<Kept<Edit>>(kvStorage.getString(key)) ?? [])
      .sort((one, other) => one.number - other.number)
  }

  private drop(edits: Kept<Edit>[]): void {
    for (const kept of edits) kvStorage.delete(this.keyOf(kept))
    for (const listener of this.listeners) listener()
  }

  keep(edits: Kept<Edit>[]): void {
    for (const kept of edits) kvStorage.set(this.keyOf(kept), JSON.stringify(kept))
    for (const listener of this.listeners) listener()
  }
}

/** Of something below a person's document. */
export const ownerOfPath = (path: string): string => path.split('/')[1] ?? ''

/** Whether something that the person at the phone did exists here alone. */
export const hasWaitingEdits = (): boolean => kinds.some(({ isPrecious }) => isPrecious)

/** Whether all that waits can stay behind when its person logs out. */
export const canLeaveEdits = (): boolean => !kinds.some(({ keepsPersonIn }) => keepsPersonIn)

/** Also at the start, for what the last run could not send any more. */
export const sendWaitingEdits = async (): Promise<void> => {
  await Promise.all(kinds.map(kind => kind.send()))
}

export function forgetWaitingEdits(userUid: string): void {
  for (const kind of kinds) kind.forget(userUid)
}

/** Empties the phone's storage around them. */
export function keepWaitingEdits(clear: () => void): void {
  const all = kinds.map(kind => [kind, kind.left] as const)
  clear()
  for (const [kind, left] of all) kind.keep(left)
}

/** Android's client does not tell why a transaction could not read, but does so outside of one. */
export async function readIn(transaction: Transaction, reference: DocumentReference) {
  try {
    return await transaction.get(reference)
  } catch (error) {
    await getDocFromServer(reference)
    throw error
  }
}

/**
 * Reads documents anew and changes them, all or none; again from the start when somebody else has
 * changed one of them meanwhile. Who makes a document from another one also has to write to that:
 * it then cannot happen unnoticed that two phones do so at once.
 */
export const rewrite = <Result>(
  ask: () => Promise<DocumentReference[]> | DocumentReference[],
  change: (transaction: Transaction, found: DocumentSnapshot[]) => Result,
): Promise<Result> =>
  runTransaction(database, async transaction => {
    const found = new Map<string, DocumentSnapshot>()
    for (;;) {
      const asked = await ask()
      const missing = asked.filter(({ path }) => !found.has(path))
      if (missing.length === 0)
        return change(
          transaction,
          [...found.values()].filter(snapshot => snapshot.exists()),
        )
      const read = await Promise.all(missing.map(reference => readIn(transaction, reference)))
      for (const [index, { path }] of missing.entries()) found.set(path, read[index]!)
    }
  })
