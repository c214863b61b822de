/**
 * Changes that functions still have to handle. Each is recorded in the commit that makes it and
 * removed when the functions are done, so that none is lost if the cloud is killed.
 */
import type Database from 'libsql'
import { toRaw } from './answers'
import type { DocumentChange } from './changes'
import type { Names } from './names'
import { toTimestamp } from './times'
import type { Change, Commit, StoredDocument } from './writes'

export interface Follower {
  follows(change: Change): boolean
  /** Settles when the change has been handled. */
  changed(change: DocumentChange): Promise<void>
}

export class Journal {
  private follower: Follower | undefined
  private readonly statements

  /** `keepsAll`: record every change until the follower is known. */
  constructor(
    database: Database.Database,
    private readonly names: Names,
    private readonly keepsAll: boolean,
  ) {
    this.statements = {
      add: database.prepare('INSERT INTO journal VALUES (?, ?, ?)'),
      remove: database.prepare('DELETE FROM journal WHERE time = ? AND path = ?'),
      all: database.prepare('SELECT time, change FROM journal ORDER BY time'),
    }
  }

  /** Runs in the commit's transaction. */
  add(change: Change, time: number): void {
    if (this.follower ? this.follower.follows(change) : this.keepsAll)
      this.statements.add.run([time, change.path, JSON.stringify(change)])
  }

  /** Reports the unhandled changes of the last run first. */
  start(follower: Follower): void {
    this.follower = follower
    const rows = this.statements.all.all([]) as { time: number; change: string }[]
    for (const { time, change } of rows) this.tell(JSON.parse(change), time)
  }

  /** Changes that are still being handled are reported again after the next start. */
  stop(): void {
    this.follower = undefined
  }

  /** Reports changes only after they are safe on the disk. */
  async tellAll({ changes, time, flushed }: Commit): Promise<void> {
    const followed = changes.filter(change => this.follower?.follows(change))
    if (!followed.length) return
    await flushed
    for (const change of followed) this.tell(change, time)
  }

  private async tell(change: Change, time: number): Promise<void> {
    const { path } = change
    const raw = (document?: StoredDocument) => (document ? toRaw(document, this.names) : null)
    if (this.follower?.follows(change)) {
      const [before, after] = [raw(change.before), raw(change.after)]
      await this.follower.changed({ path, before, after, time: toTimestamp(time) })
    }
    if (this.follower) this.statements.remove.run([time, path])
  }
}
