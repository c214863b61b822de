/**
 * For what several phones change as a whole, such as an order. A phone's copy may be old, so the
 * edit is written and not its outcome: it is kept here, over restarts, until the cloud can be
 * reached, and then applied to what is stored by that time. Meanwhile all answers show it. An edit
 * belongs to one person, and waits for them when somebody else uses the phone.
 */
import { safeParseJSON } from '#/domain/json'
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
import { uuid } from '#/platform/uuid'
import { untilCloudAnswers } from './answers'

/** Edits are plain JSON. */
interface Kept<Edit> {
  id: string
  edit: Edit
}

interface EditTable<Edit> {
  /** What they are called in the phone's storage and in reports. */
  name: string
  /** The id of the person whose edit it is. */
  ownerOf(edit: Edit): string
  /** Edits of one thing are applied together. */
  thingOf(edit: Edit): string
  /**
   * Applies them to what is stored now, oldest first, and answers with a document that it has read.
   * Applying them once more must change nothing: the phone may have been closed right after.
   */
  apply(edits: Edit[]): Promise<DocumentReference>
  /** What the cloud refuses goes along with the next edit, since the person has written it. */
  keepsRefused?: boolean
}

const RETRY_DELAY = 1_000

/** A failure without a code is our own. */
const REFUSALS = ['undefined', 'permission-denied', 'invalid-argument', 'not-found', 'out-of-range']

/** The cloud will say the same next time, as opposed to a missing network or a busy document. */
export const isRefused = (error: unknown): boolean => {
  const code = String((error as { code?: unknown } | null)?.code)
  return REFUSALS.some(refusal => code.endsWith(refusal))
}

const kinds: KeptEdits<never>[] = []

export class KeptEdits<Edit> {
  /** Applied, but the client's copies do not show it yet. */
  private applied: Edit[] = []
  private cached: { text: string; edits: Kept<Edit>[] } = { text: '[]', edits: [] }
  private readonly followers = new Map<string, (isStored: boolean) => void>()
  private readonly listeners = new Set<() => void>()
  private sending: Promise<void> | undefined

  constructor(private readonly table: EditTable<Edit>) {
    kinds.push(this as unknown as KeptEdits<never>)
  }

  get name(): string {
    return this.table.name
  }

  /** Oldest first. Answers lack them, or may have the first already: to be shown over either. */
  get waiting(): Edit[] {
    return [...this.applied, ...this.unsent]
  }

  /** Those that the cloud has not taken: for what cannot be shown twice, such as a count. */
  get unsent(): Edit[] {
    const user = currentUser()
    // Until the session has been read, whoever asks for their own edits is its person.
    const isOwn = (edit: Edit) => !user || this.table.ownerOf(edit) === user.uid
    return this.read()
      .map(({ edit }) => edit)
      .filter(isOwn)
  }

  /** Calls back whenever `unsent` has changed, until the returned function is called. */
  onChange(listener: () => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /** Tells whether the cloud has taken it, however long that takes. */
  add(edit: Edit): Promise<boolean> {
    const id = uuid()
    this.keep([...this.read(), { id, edit }])
    const isStored = new Promise<boolean>(resolve => this.followers.set(id, resolve))
    void this.send()
    return isStored
  }

  /** Resolves when nothing waits any more that the cloud would take. */
  async send(): Promise<void> {
    if (!this.sending && this.read().length > 0) this.sending = this.sendAll()
    await this.sending
  }

  /** For an account that is gone. */
  forget(userUid: string): void {
    this.drop(this.read().filter(({ edit }) => this.table.ownerOf(edit) === userUid))
  }

  private async sendAll(): Promise<void> {
    const refused = new Set<string>()
    try {
      // The session may not have been read yet.
      await ready()
      while (this.listOpen(refused).length > 0) await this.sendNext(refused)
    } finally {
      this.sending = undefined
    }
  }

  /** What the person who is signed in can send. */
  private listOpen(refused: ReadonlySet<string>): Kept<Edit>[] {
    const uid = currentUser()?.uid
    return this.read().filter(
      ({ id, edit }) => !refused.has(id) && this.table.ownerOf(edit) === uid,
    )
  }

  private async sendNext(refused: Set<string>): Promise<void> {
    // An edit can be of something that is still to be sent, or only begins to be in this turn.
    await wait(0)
    try {
      await Promise.all([untilCloudAnswers(), waitForPendingWrites(database)])
    } catch {
      return wait(RETRY_DELAY)
    }
    const open = this.listOpen(refused)
    if (!open[0]) return
    const session = currentUser()
    const thing = this.table.thingOf(open[0].edit)
    const next = open.filter(({ edit }) => this.table.thingOf(edit) === thing)
    const edits = next.map(({ edit }) => edit)
    try {
      const reference = await this.table.apply(edits)
      this.applied = edits
      this.drop(next)
      this.tell(next, true)
      await this.untilShown(reference)
    } catch (error) {
      // It may be somebody else, or nobody, who was refused, although the person is back by now.
      if (!isRefused(error) || currentUser() !== session) return wait(RETRY_DELAY)
      reportError(error, this.table.name)
      if (this.table.keepsRefused) for (const { id } of next) refused.add(id)
      else this.drop(next)
      this.tell(next, false)
    } finally {
      this.applied = []
    }
  }

  /** Past this answer the client has told all listeners of everything older. */
  private async untilShown(reference: DocumentReference): Promise<void> {
    await getDocFromServer(reference).catch(() => {})
    await wait(0)
  }

  private tell(edits: Kept<Edit>[], isStored: boolean): void {
    for (const { id } of edits) {
      this.followers.get(id)?.(isStored)
      this.followers.delete(id)
    }
  }

  /** Anew each time: other tabs keep theirs in the same place. */
  private read(): Kept<Edit>[] {
    const text = kvStorage.getString(this.table.name) ?? '[]'
    if (text !== this.cached.text) this.cached = { text, edits: safeParseJSON(text) ?? [] }
    return this.cached.edits
  }

  private drop(edits: Kept<Edit>[]): void {
    this.keep(this.read().filter(({ id }) => !edits.some(dropped => dropped.id === id)))
  }

  private keep(edits: Kept<Edit>[]): void {
    if (edits.length > 0) kvStorage.set(this.table.name, JSON.stringify(edits))
    else kvStorage.delete(this.table.name)
    for (const listener of this.listeners) listener()
  }
}

/** Of something below a person's document. */
export const ownerOfPath = (path: string): string => path.split('/')[1] ?? ''

/** Whether something that the person at the phone did exists here alone. */
export const hasWaitingEdits = (): boolean => kinds.some(({ waiting }) => waiting.length > 0)

/** Also at the start, for what the last run could not send any more. */
export const sendWaitingEdits = async (): Promise<void> => {
  await Promise.all(kinds.map(kind => kind.send()))
}

export function forgetWaitingEdits(userUid: string): void {
  for (const kind of kinds) kind.forget(userUid)
}

/** Empties the phone's storage around them. */
export function keepWaitingEdits(clear: () => void): void {
  const texts = kinds.map(({ name }) => [name, kvStorage.getString(name)] as const)
  clear()
  for (const [name, text] of texts) if (text) kvStorage.set(name, text)
}

/** Android's client does not tell why a transaction could not read, but does so outside of one. */
async function readIn(transaction: Transaction, reference: DocumentReference) {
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
