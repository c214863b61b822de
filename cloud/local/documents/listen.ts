/** Sends a client the changes of the documents and queries that it listens to. */
import { toRaw } from './answers'
import type { Caller } from './callers'
import { invalid, toStatusError } from './errors'
import { aList, anObject, type Input } from './input'
import { Query } from './query'
import type { Service } from './service'
import type { Conversation, Outlet } from './stream'
import { toTimestamp } from './times'
import type { Change, Commit, StoredDocument } from './writes'

interface Target {
  id: number
  /** A target has either `paths` or a `query`. */
  paths?: Set<string>
  query?: Query
  /** For a query with a limit: the results sent last. One change can move others in or out. */
  sent?: Map<string, number>
}

/** A client that missed more changes than this gets the full state again. */
const MOST_MISSED = 1000

/**
 * The token is the time as decimal text in base64: 5 becomes "NQ==".
 */
const toToken = (time: number) => Buffer.from(String(time)).toString('base64')

/** Returns 0 for foreign tokens, which is too old to resume from. */
const fromToken = (token: unknown) => Number(Buffer.from(String(token), 'base64').toString()) || 0

/**
 * Holds the targets of one client and feeds them from two sides: `receive` adds or removes targets
 * on request, and `follow` runs after each commit that the store reports. A new target gets its
 * state once, then only changes. `close` must be called at the end, or the store keeps calling
 * this object.
 */
export class Listening implements Conversation {
  private readonly targets = new Map<number, Target>()
  private readonly unsubscribe: () => void

  constructor(
    private readonly service: Service,
    private readonly caller: Caller,
    private readonly outlet: Outlet,
  ) {
    // An error ends up at this client's outlet instead of going back into the store, which is
    // reporting a commit at that moment.
    this.unsubscribe = service.store.onCommit(commit => {
      try {
        this.follow(commit)
      } catch (cause) {
        outlet.fail(cause)
      }
    })
  }

  receive(input: unknown): void {
    const { addTarget, removeTarget } = anObject(input, 'A request')
    // If a request has both parts, only the new target is read.
    if (addTarget !== undefined) this.add(anObject(addTarget, 'A target'))
    else if (removeTarget !== undefined) {
      const id = Number(removeTarget)
      this.targets.delete(id)
      this.outlet.send({ targetChange: { targetChangeType: 'REMOVE', targetIds: [id] } })
    }
  }

  close(): void {
    this.unsubscribe()
    this.targets.clear()
  }

  private add(input: Input): void {
    const id = Number(input.targetId)
    // Without a number there is no target to report on, so this error goes to the caller. Later
    // errors remove just the one target and leave the others listening.
    if (!Number.isInteger(id)) throw invalid('A target needs a number.')
    try {
      const target = this.readTarget(id, input)
      // An id that is already in use gets the new target in place of the old one.
      this.targets.set(id, target)
      this.outlet.send({ targetChange: { targetChangeType: 'ADD', targetIds: [id] } })
      this.sendState(target, input.resumeToken)
    } catch (cause) {
      this.drop(id, cause)
    }
  }

  private drop(id: number, cause: unknown): void {
    const { code, message } = toStatusError(cause)
    this.targets.delete(id)
    this.outlet.send({
      targetChange: { targetChangeType: 'REMOVE', targetIds: [id], cause: { code, message } },
    })
  }

  /** Checks again, because an account can turn private while others listen. */
  private isStillAllowed({ id, query }: Target): boolean {
    // Only queries are checked here. For single documents, `sendChange` asks the guard about each
    // new content.
    try {
      if (query) this.service.guard.checkQuery(this.caller, query)
      return true
    } catch (cause) {
      this.drop(id, cause)
      return false
    }
  }

  private readTarget(id: number, input: Input): Target {
    const { names, store, guard } = this.service
    if (input.documents !== undefined) {
      const { documents } = anObject(input.documents, 'The documents of a target')
      const paths = aList(documents, 'Documents').map(name => names.documentPath(name))
      // One document that the caller may not read refuses the whole target.
      for (const path of paths) guard.checkRead(this.caller, path, store.get(path))
      return { id, paths: new Set(paths) }
    }
    const { parent, structuredQuery } = anObject(input.query, 'The query of a target')
    const query = new Query(names.parentPath(parent), anObject(structuredQuery, 'A query'))
    guard.checkQuery(this.caller, query)
    return { id, query, sent: query.isLimited ? new Map() : undefined }
  }

  private sendState(target: Target, token: unknown): void {
    const { store } = this.service
    const { query, sent, paths, id } = target
    // Only a query without a limit can resume from a token. For a limited query, the missed
    // changes alone don't tell which documents moved in or out. If `changesSince` returns nothing,
    // the full state is sent too.
    const missed =
      token && query && !sent ? store.changesSince(fromToken(token), MOST_MISSED) : undefined
    if (missed) {
      // Changes that don't match the query are sent as well, as removals, because the client may
      // still hold the document from before.
      for (const change of missed) if (query!.covers(change.path)) this.sendChange(target, change)
    } else {
      // The client holds results from an earlier time, so it must forget them before the full
      // state arrives.
      if (token) this.outlet.send({ targetChange: { targetChangeType: 'RESET', targetIds: [id] } })
      for (const path of paths ?? []) this.sendChange(target, { path, after: store.get(path) })
      for (const document of query ? store.run(query) : []) {
        this.sendDocument(target, document)
        sent?.set(document.path, document.updateTime)
      }
    }
    this.sendMoment({ targetChangeType: 'CURRENT', targetIds: [id] })
    this.sendMoment({ targetChangeType: 'NO_CHANGE' })
  }

  /**
   * Sends one commit to all targets it concerns, followed by a single moment, so the client sees
   * the commit as a whole.
   */
  private follow({ changes }: Commit): void {
    let hasSent = false
    for (const target of this.targets.values()) {
      const { query, paths } = target
      const concerned = changes.filter(({ path }) => paths?.has(path) || query?.covers(path))
      // A refused target is deleted from the map during this loop, which a Map permits.
      if (!concerned.length || !this.isStillAllowed(target)) continue
      // The call stands before `||` on purpose: the other way round, one target that has sent
      // something would keep later limited targets from being updated.
      if (target.sent) hasSent = this.sendLimited(target, concerned) || hasSent
      else {
        for (const change of concerned) {
          // A document that was no result before and is none now doesn't concern the client. One
          // that just stopped matching does, and is sent as a removal.
          if (query && !isResult(query, change.before) && !isResult(query, change.after)) continue
          this.sendChange(target, change)
          hasSent = true
        }
      }
    }
    if (hasSent) this.sendMoment({ targetChangeType: 'NO_CHANGE' })
  }

  /**
   * Runs the query again and compares with what was sent last. With a limit of 2 and a, b sent,
   * deleting a gives the results b, c: a is removed and c is added, though c didn't change. A
   * result with a new update time counts as added and is sent again.
   */
  private sendLimited(target: Target, changes: Change[]): boolean {
    const before = target.sent!
    const results = this.service.store.run(target.query!)
    target.sent = new Map(results.map(({ path, updateTime }) => [path, updateTime]))
    const added = results.filter(({ path, updateTime }) => before.get(path) !== updateTime)
    const removed = [...before.keys()].filter(path => !target.sent!.has(path))
    for (const path of removed) {
      // A document can be pushed out by a change to another one. Then it isn't among the changes
      // and its content comes from the store.
      const after =
        changes.find(change => change.path === path)?.after ?? this.service.store.get(path)
      this.sendRemoval(target, { path, after })
    }
    for (const document of added) this.sendDocument(target, document)
    return added.length + removed.length > 0
  }

  private sendChange(target: Target, change: Change): void {
    const { path, after } = change
    const { guard } = this.service
    // For a single document, losing the right to read it has the same effect as its deletion: a
    // removal is sent.
    const isWanted = target.query
      ? isResult(target.query, after)
      : after && guard.mayRead(this.caller, path, after)
    if (isWanted) this.sendDocument(target, after!)
    else this.sendRemoval(target, change)
  }

  private sendDocument({ id }: Target, document: StoredDocument): void {
    this.outlet.send({
      documentChange: { document: toRaw(document, this.service.names), targetIds: [id] },
    })
  }

  /** Clients that can read the document get its new content, so they need not fetch it. */
  private sendRemoval({ id }: Target, { path, after }: Change): void {
    const { names, guard, store } = this.service
    const removedTargetIds = [id]
    if (after && guard.mayRead(this.caller, path, after)) {
      this.outlet.send({ documentChange: { document: toRaw(after, names), removedTargetIds } })
      return
    }
    const gone = {
      document: names.nameOf(path),
      readTime: toTimestamp(store.lastCommit),
      removedTargetIds,
    }
    // A document that exists but is unreadable to the caller is only removed from the target;
    // `documentDelete` says that it no longer exists.
    this.outlet.send(after ? { documentRemove: gone } : { documentDelete: gone })
  }

  /** Tells the client that it is up to date as of now. */
  private sendMoment(targetChange: object): void {
    const { store } = this.service
    const readTime = toTimestamp(store.nextTime())
    // Carries the time of the last commit, since `sendState` asks for the changes after it when
    // the client resumes.
    const resumeToken = toToken(store.lastCommit)
    this.outlet.send({ targetChange: { ...targetChange, readTime, resumeToken } })
  }
}

const isResult = (query: Query, document: StoredDocument | undefined): boolean =>
  document !== undefined && query.match(document) !== undefined
