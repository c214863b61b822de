/**
 * An offline queue of optimistic updates, for documents that several devices edit, such as an
 * order. The client's cache can be stale, so the queue stores the edit and not its result. The edit
 * is applied to the current document when the cloud can be reached, and until then to all answers.
 * Documents name the edits that they contain (`lastEdits`), so that each counts only once. Edits
 * belong to one person, and stay in the queue while somebody else is signed in.
 */
import { safeParseJSON } from '#/domain/json'
import type { Stamp, Stamped } from '#/domain/last-edits'
import { wait } from '#/domain/wait'
import { currentUser, onAuthStateChanged, ready } from '#/platform/accounts'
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
  /** The prefix of the storage keys, and the label in error reports. */
  name: string
  /** An account id. */
  ownerOf(edit: Edit): string
  /** Edits with the same key are sent together, and retried together. */
  thingOf(edit: Edit): string
  /**
   * Applies the edits that the stored documents lack, oldest first. Returns the documents to read
   * afterwards, so that the client's cache catches up, or undefined if the edited thing is gone.
   */
  apply(edits: Kept<Edit>[]): Promise<DocumentReference[] | undefined>
  /** Keeps refused edits, because the person wrote them, and retries them with the next one. */
  keepsRefused?: boolean
  /** For edits that are derived from other edits: resolves when those have been sent. */
  causes?(): Promise<unknown>
  /**
   * Returns what can stay on the device after a sign-out, where the next user could read it: a
   * tick, but no text. An edit without such a part must be sent before the person can sign out.
   */
  leaveBehind?(edit: Edit): Edit | undefined
}

/** `undefined` stands for errors without a code, which come from our own code. */
const REFUSALS = ['undefined', 'permission-denied', 'invalid-argument', 'not-found', 'out-of-range']

/** After a crash, the client answers everything with an error like this until the next start. */
const CRASH = 'INTERNAL ASSERTION FAILED'

/** Whether a retry is pointless, unlike after a network error or a conflict. */
export const isRefused = (error: unknown): boolean => {
  const code = String((error as { code?: unknown } | null)?.code)
  return REFUSALS.some(refusal => code.endsWith(refusal)) && !String(error).includes(CRASH)
}

const STAMP_KEY = 'lastEditStamp'

/** Shared by all tabs. Based on the time, because a crash can lose the last stamp. */
function nextStamp(): Stamp {
  const last = safeParseJSON<Stamp>(kvStorage.getString(STAMP_KEY) ?? 'null')
  const device = last?.device ?? uuid().slice(0, 8)
  const stamp = { device, number: Math.max((last?.number ?? 0) + 1, Date.now()) }
  kvStorage.set(STAMP_KEY, JSON.stringify(stamp))
  return stamp
}

interface Pause {
  failures: number
  until: number
}

const A_MOMENT = 1_000
const LONGEST_PAUSE = 10 * 60_000
const MOST_AT_ONCE = 10
/** This many failures are probably a bug, not a temporary problem. */
const FAILURES_TO_REPORT = 4

/** Exponential backoff with jitter. */
function pauseAfter(failures: number): Pause {
  const longest = Math.min(A_MOMENT * 2 ** failures, LONGEST_PAUSE)
  return { failures, until: performance.now() + longest * (0.5 + Math.random() / 2) }
}

/**
 * Also resolves when the session ends. The client is then replaced, and the old one never settles
 * its open requests.
 */
function duringSession(requests: Promise<unknown>): Promise<unknown> {
  const uid = currentUser()?.uid
  let stop = () => {}
  const ended = new Promise<void>(resolve => {
    stop = onAuthStateChanged(user => user?.uid !== uid && resolve())
  })
  return Promise.race([requests, ended]).finally(() => stop())
}

const kinds: OptimisticEdits<never>[] = []

export class OptimisticEdits<Edit> {
  private readonly followers = new Map<number, (isStored: boolean) => void>()
  private readonly listeners = new Set<() => void>()
  private readonly pauses = new Map<string, Pause>()
  private sending: Promise<void> | undefined
  /** Edits that the cloud has, but perhaps not the client's cache yet, by number. */
  private readonly refreshing = new Map<number, Promise<void>>()
  /** The last read for each thing, which never fails. */
  private readonly reads = new Map<string, Promise<unknown>>()

  constructor(private readonly table: EditTable<Edit>) {
    kinds.push(this as unknown as OptimisticEdits<never>)
    // Older versions of the app stored all edits in one list.
    this.keep(safeParseJSON<Kept<Edit>[]>(kvStorage.getString(table.name)) ?? [])
    kvStorage.delete(table.name)
  }

  /** Whether edits would be lost with this device. */
  get isPrecious(): boolean {
    return !this.table.causes && this.waiting.length > 0
  }

  get keepsPersonIn(): boolean {
    return this.isPrecious && this.waiting.some(({ edit }) => !this.table.leaveBehind?.(edit))
  }

  /** What to keep after a sign-out: without text if possible, and otherwise the whole edit. */
  get left(): Kept<Edit>[] {
    return this.read().map(kept => ({
      ...kept,
      edit: this.table.leaveBehind?.(kept.edit) ?? kept.edit,
    }))
  }

  /** Oldest first. Documents can already contain some of them (`lastEdits`). */
  get waiting(): Kept<Edit>[] {
    const user = currentUser()
    // Nobody is signed in until the session has been restored. Callers then filter by person.
    return this.read().filter(({ edit }) => !user || this.table.ownerOf(edit) === user.uid)
  }

  onChange(listener: () => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /** Resolves to whether the cloud accepted the edit. Offline, this waits for the network. */
  add(edit: Edit): Promise<boolean> {
    makeRoomForWrite()
    const stamp = nextStamp()
    this.keep([{ ...stamp, edit }])
    this.pauses.delete(this.table.thingOf(edit))
    const isStored = new Promise<boolean>(resolve => this.followers.set(stamp.number, resolve))
    void this.untilStored()
    return isStored
  }

  /** Resolves when the cloud and the client's cache have all edits, except refused ones. */
  async send(): Promise<void> {
    do {
      await this.untilStored()
      await Promise.all(this.refreshing.values())
    } while (this.refreshing.size > 0)
  }

  /** Like `send`, but the client's cache may still lack the edits. */
  async untilStored(): Promise<void> {
    if (!this.sending && this.read().length > 0) this.sending = this.sendAll()
    await this.sending
  }

  dropThing(thing: string): void {
    this.drop(this.read().filter(({ edit }) => this.table.thingOf(edit) === thing))
  }

  forget(userUid: string): void {
    this.drop(this.read().filter(({ edit }) => this.table.ownerOf(edit) === userUid))
  }

  private async sendAll(): Promise<void> {
    try {
      // `listOpen` needs the restored session.
      await ready()
      for (let open = this.listOpen(); open[0]; open = this.listOpen()) {
        const due = open.filter(({ edit }) => this.pauseOf(edit) <= performance.now())
        const things = [...new Set(due.map(({ edit }) => this.table.thingOf(edit)))]
        const sent = things.slice(0, MOST_AT_ONCE).map(thing => this.sendThing(thing))
        await (sent.length > 0 ? duringSession(Promise.all(sent)) : wait(A_MOMENT))
      }
    } finally {
      this.sending = undefined
    }
  }

  private pauseOf(edit: Edit): number {
    return this.pauses.get(this.table.thingOf(edit))?.until ?? 0
  }

  /** Leaves out refused edits, edits of other people, and edits that the cloud already has. */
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
    // The edited document may itself be new, and written only later in this turn.
    await wait(0)
    const session = currentUser()
    let edits: Kept<Edit>[] = []
    try {
      await untilCloudAnswers()
      edits = this.listOpen().filter(({ edit }) => this.table.thingOf(edit) === thing)
      if (edits.length === 0) return
      // Edits made during this wait are sent next time: writes that they depend on may be pending.
      await Promise.all([waitForPendingWrites(database), this.table.causes?.()])
      const changed = await this.table.apply(edits)
      const refreshed = this.refresh(thing, edits, changed)
      for (const { number } of edits) this.refreshing.set(number, refreshed)
    } catch (error) {
      // In another session, the refusal may have been meant for another user, or for nobody.
      if (isRefused(error) && currentUser() === session) this.giveUp(thing, edits, error)
      else this.pause(thing, error)
    }
  }

  /** One read after another. A simultaneous one would get the same answer, without newer changes. */
  private readAgain(thing: string, documents: DocumentReference[]): Promise<unknown> {
    const last = this.reads.get(thing) ?? Promise.resolve()
    const read = duringSession(last.then(() => Promise.all(documents.map(getDocFromServer))))
    const settled = read.catch(() => {})
    this.reads.set(thing, settled)
    return read
  }

  private async refresh(thing: string, edits: Kept<Edit>[], changed?: DocumentReference[]) {
    try {
      // After these reads, the client has notified all listeners of older changes.
      await this.readAgain(thing, changed ?? [])
      await wait(0)
      this.drop(edits)
      // Callers may read again as soon as they are notified, so the edits must be gone by then.
      this.notify(edits, changed !== undefined)
      this.pauses.delete(thing)
    } catch (error) {
      this.pause(thing, error)
    }
    for (const { number } of edits) this.refreshing.delete(number)
    // After a failure, the edits are sent again. The cloud has them, so this only repeats reads.
    await this.untilStored()
  }

  private giveUp(thing: string, edits: Kept<Edit>[], error: unknown): void {
    reportError(error, this.table.name)
    if (this.table.keepsRefused) this.pauses.set(thing, { failures: 0, until: Infinity })
    else this.drop(edits)
    this.notify(edits, false)
  }

  private pause(thing: string, error: unknown): void {
    const pause = pauseAfter((this.pauses.get(thing)?.failures ?? 0) + 1)
    this.pauses.set(thing, pause)
    if (pause.failures === FAILURES_TO_REPORT) reportError(error, this.table.name)
  }

  private notify(edits: Kept<Edit>[], isStored: boolean): void {
    for (const { number } of edits) {
      this.followers.get(number)?.(isStored)
      this.followers.delete(number)
    }
  }

  /** Each edit has its own key, so that several tabs can add and remove edits at the same time. */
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

/** For a path below `users`. */
export const ownerOfPath = (path: string): string => path.split('/')[1] ?? ''

/** Ignores derived edits, which would not be lost. */
export const hasWaitingEdits = (): boolean => kinds.some(({ isPrecious }) => isPrecious)

/** Whether the person can sign out and leave the unsent edits on the device. */
export const canLeaveEdits = (): boolean => !kinds.some(({ keepsPersonIn }) => keepsPersonIn)

/** Also called at the start, for edits from earlier runs. */
export const sendWaitingEdits = async (): Promise<void> => {
  await Promise.all(kinds.map(kind => kind.send()))
}

export function forgetWaitingEdits(userUid: string): void {
  for (const kind of kinds) kind.forget(userUid)
}

/** Lets `clear` empty the storage, and restores the edits. */
export function keepWaitingEdits(clear: () => void): void {
  const all = kinds.map(kind => [kind, kind.left] as const)
  clear()
  for (const [kind, left] of all) kind.keep(left)
}

/** On Android, only a read outside of the transaction says why it failed. */
export async function readIn(transaction: Transaction, reference: DocumentReference) {
  try {
    return await transaction.get(reference)
  } catch (error) {
    await getDocFromServer(reference)
    throw error
  }
}

/**
 * Changes documents in one transaction, which restarts if another device changes one of them. If
 * `change` derives a new document from an existing one, it must also write to the existing one.
 * Otherwise two devices could do so at the same time without a conflict.
 *
 * An iPhone reads the documents of a transaction one after another, and has 15 seconds for all of
 * them. So `ask` must only return a few. `list` can read many more outside of the transaction, if
 * everything that changes one of these also changes one of the few.
 */
export const rewrite = <Result>(
  ask: () => Promise<DocumentReference[]> | DocumentReference[],
  change: (transaction: Transaction, found: DocumentSnapshot[]) => Result,
  list: () => Promise<DocumentSnapshot[]> = async () => [],
): Promise<Result> =>
  runTransaction(database, async transaction => {
    const found = new Map<string, DocumentSnapshot>()
    for (;;) {
      const asked = await ask()
      const missing = asked.filter(({ path }) => !found.has(path))
      if (missing.length === 0) {
        const others = (await list()).filter(({ ref }) => !found.has(ref.path))
        return change(
          transaction,
          [...found.values(), ...others].filter(snapshot => snapshot.exists()),
        )
      }
      const read = await Promise.all(missing.map(reference => readIn(transaction, reference)))
      for (const [index, { path }] of missing.entries()) found.set(path, read[index]!)
    }
  })
