/** A user's counters, stamps and badges. */
import {
  type AchievementName,
  type AchievementStatus,
  Achievements,
} from '#/domain/lights/achievements'
import { DemotionBadge, UsedStreakShieldInfo } from '#/domain/lights/badges'
import { type Count, Statistics, StatisticsName, withCounts } from '#/domain/lights/statistics'
import { groupBy } from '#/domain/lists'
import { readRecords } from '#/domain/routines/record-lists'
import { inBackground } from '#/platform/background'
import {
  increment,
  limit,
  orderBy,
  query,
  setDoc,
  type Unsubscribe,
  updateDoc,
  where,
} from '#/platform/documents'
import { painted } from '#/platform/schedule'
import { type Answer, asAnswer } from './answers'
import { reported } from './calls'
import { type Kept, OptimisticEdits, rewrite } from './optimistic-edits'
import {
  collectionAt,
  documentAt,
  find,
  ifStored,
  list,
  listen,
  type Writer,
  writeAll,
} from './records'

const counterAt = (userUid: string, name: StatisticsName) =>
  documentAt(`users/${userUid}/statistics/${name}`)

/** For transactions that check whether they have already run. Merging also creates the counter. */
export function raiseCounter(writer: Writer, { userUid, name, value = 1 }: Count): void {
  const raised = { userUid, name, value: increment(value), updatedAt: new Date() }
  writer.set(counterAt(userUid, name), raised, { merge: true })
}

const counts = new OptimisticEdits<Count>({
  name: 'StatisticsRepository.increment',
  ownerOf: ({ userUid }) => userUid,
  thingOf: ({ name }) => name,
  apply: applyCounts,
  leaveBehind: count => count,
})

async function applyCounts(kept: Kept<Count>[]) {
  const { userUid, name } = kept[0]!.edit
  const counter = counterAt(userUid, name)
  await rewrite(
    () => [counter],
    (transaction, found) => {
      const [stored] = readRecords(Statistics, found, 'StatisticsRepository.increment')
      const next = withCounts(stored, kept)
      if (next && next !== stored) transaction.set(counter, next.data(), { merge: true })
    },
  )
  return [counter]
}

/** Applies the unsent counts. */
function withWaitingCounts(userUid: string, found: Answer<Statistics>): Answer<Statistics> {
  const own = counts.waiting.filter(({ edit }) => edit.userUid === userUid)
  const counters = new Map(found.map(counter => [counter.name, counter]))
  for (const kept of groupBy(own, ({ edit }) => edit.name).values()) {
    const { name } = kept[0]!.edit
    const counter = withCounts(counters.get(name), kept)
    if (counter) counters.set(name, counter)
  }
  return asAnswer([...counters.values()], found.isConfirmed)
}

/** Each increment counts once, even if it is sent again. */
export class StatisticsRepository {
  /** Resolves to whether the cloud accepted the count. */
  increment(count: Count): Promise<boolean> {
    return counts.add(count)
  }

  /** Counts each routine once, even if it is finished and deleted, or ended on two devices. */
  async countEnded(userUid: string, routines: readonly string[]): Promise<void> {
    const { routineCount, deletedRoutineCount } = StatisticsName
    await Promise.all([
      this.increment({ userUid, name: routineCount, value: -1, routines }),
      this.increment({ userUid, name: deletedRoutineCount, routines }),
    ])
  }

  onList(
    callback: (counters: Answer<Statistics>) => void,
    { userUid }: { userUid: string },
  ): Unsubscribe {
    let latest: Answer<Statistics> | undefined
    const notify = () => {
      if (latest) callback(withWaitingCounts(userUid, latest))
    }
    const source = this.getCollection(userUid)
    const stops = [
      listen('statisticsRepository.onList', Statistics, source, found => {
        latest = found
        notify()
      }),
      // The screen must show the tap first.
      counts.onChange(() => painted().then(notify)),
    ]
    return () => {
      latest = undefined
      for (const stop of stops) stop()
    }
  }

  onListByName(callback: (counters: Statistics[]) => void, { userUid, name }: Count): Unsubscribe {
    return this.onList(all => callback(all.filter(counter => counter.name === name)), { userUid })
  }

  async listByUserUid(userUid: string): Promise<Answer<Statistics>> {
    const counters = this.getCollection(userUid)
    const found = await list('StatisticsRepository.listByUserUid', Statistics, counters)
    return withWaitingCounts(userUid, found)
  }

  /** Overwrites the counters, including counts from other devices. */
  bulkSet(counters: Statistics[]): Promise<void> {
    return writeAll('StatisticsRepository.bulkSet', counters, (batch, counter) =>
      batch.set(counterAt(counter.userUid, counter.name), counter.data()),
    )
  }

  private getCollection(userUid: string) {
    return collectionAt(`users/${userUid}/statistics`)
  }
}

export class AchievementsRepository {
  update(userUid: string, name: AchievementName, status: AchievementStatus): void {
    const stamp = { userUid, name, status, updatedAt: new Date() }
    const write = setDoc(this.document(userUid, name), stamp, { merge: true })
    inBackground(write, 'AchievementsRepository.update')
  }

  getByUserUid(userUid: string): Promise<Answer<Achievements>> {
    const stamps = collectionAt(`users/${userUid}/achievements`)
    return list('AchievementsRepository.getByUserUid', Achievements, stamps)
  }

  onList(
    callback: (stamps: Answer<Achievements>) => void,
    { userUid }: { userUid: string },
  ): Unsubscribe {
    const stamps = collectionAt(`users/${userUid}/achievements`)
    return listen('AchievementsRepository.onList', Achievements, stamps, callback)
  }

  bulkSet(achievements: Achievements[]): Promise<void> {
    return writeAll('AchievementsRepository.bulkSet', achievements, (batch, achievement) =>
      batch.set(this.document(achievement.userUid, achievement.name), achievement.data()),
    )
  }

  private document(userUid: string, name: AchievementName) {
    return documentAt(`users/${userUid}/achievements/${name}`)
  }
}

export class BadgeRepository {
  getDemotionBadge(userUid: string): Promise<DemotionBadge | null> {
    return find('BadgeRepository.get', DemotionBadge, this.document(userUid))
  }

  updateReacquisitionPopupShown(userUid: string): Promise<boolean> {
    const badge = this.document(userUid)
    const write = updateDoc(badge, { isReacquisitionPopupShown: true })
    return reported('BadgeRepository.update', ifStored(write, [badge]))
  }

  private document(userUid: string) {
    return documentAt(`users/${userUid}/badge/demotionBadge`)
  }
}

export class UsedStreakShieldInfoRepository {
  getLatestTwo(userUid: string): Promise<UsedStreakShieldInfo[]> {
    const latest = query(
      collectionAt(`users/${userUid}/used_streak_shield_info`),
      where('userUid', '==', userUid),
      orderBy('createdAt', 'desc'),
      limit(2),
    )
    return list('UsedStreakShieldInfoRepository.getLatestTwo', UsedStreakShieldInfo, latest)
  }
}
