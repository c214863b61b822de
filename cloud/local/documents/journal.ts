/**
 * Changes that functions wait for. Each is written down in the commit that makes it and crossed out
 * when the functions are through with it, so that a killed cloud makes up for it at its next start.
 */
import type Database from 'libsql'
import { toRaw } from './answers'
import type { DocumentChange } from './changes'
import type { Names } from './names'
import { toTimestamp } from './times'
import type { Change, Commit, StoredDocument } from './writes'

export interface Follower {
  follows(change: Change): boolean
  /** Settles when the change need not be told again. */
  changed(change: DocumentChange): Promise<void>
}

export class Journal {
  private follower: Follower | undefined
  private readonly statements

  /** `keepsAll`: there will be a follower, and until then nobody knows what it follows. */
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

  /** Part of the commit's transaction. */
  add(change: Change, time: number): void {
    if (this.follower ? this.follower.follows(change) : this.keepsAll)
      this.statements.add.run([time, change.path, JSON.stringify(change)])
  }

  /** Begins with what nobody has dealt with yet. */
  start(follower: Follower): void {
    this.follower = follower
    const rows = this.statements.all.all([]) as { time: number; change: string }[]
    for (const { time, change } of rows) this.tell(JSON.parse(change), time)
  }

  /** What is still under way is told again after the next start. */
  stop(): void {
    this.follower = undefined
  }

  /** Followers only hear of what is safe on the disk. */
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
