/** A user's counters, stamps and badges. */
import {
  type AchievementName,
  type AchievementStatus,
  Achievements,
} from '#/domain/lights/achievements'
import { DemotionBadge, UsedStreakShieldInfo } from '#/domain/lights/badges'
import { Statistics, StatisticsName } from '#/domain/lights/statistics'
import { inBackground } from '#/platform/background'
import {
  database,
  increment,
  limit,
  orderBy,
  query,
  setDoc,
  type Unsubscribe,
  updateDoc,
  type WriteBatch,
  where,
  writeBatch,
} from '#/platform/documents'
import type { Answer } from './answers'
import { reported } from './calls'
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

export interface Count {
  userUid: string
  name: StatisticsName
  /** One, unless given. */
  value?: number
}

const counterAt = (userUid: string, name: StatisticsName) =>
  documentAt(`users/${userUid}/statistics/${name}`)

/** Merging an increment also makes a missing counter, and two at once both count. */
export function raiseCounter(writer: Writer, { userUid, name, value = 1 }: Count): void {
  const raised = { userUid, name, value: increment(value), updatedAt: new Date() }
  writer.set(counterAt(userUid, name), raised, { merge: true })
}

export class StatisticsRepository {
  increment(count: Count): Promise<void> {
    return writeAll('StatisticsRepository.increment', [count], raiseCounter)
  }

  decrement({ userUid, name, value = 1 }: Count): Promise<boolean> {
    const lowered = { value: increment(-value), updatedAt: new Date() }
    const counter = counterAt(userUid, name)
    const write = ifStored(updateDoc(counter, lowered), [counter])
    return reported('StatisticsRepository.decrement', write)
  }

  /**
   * Counts a routine as deleted, once: where two phones delete it, the second change finds it gone
   * and is dropped whole. So this comes before the deletion.
   */
  async countDeleted(userUid: string, routineId: string): Promise<void> {
    const routine = documentAt(`users/${userUid}/routines/${routineId}`)
    const counter = counterAt(userUid, StatisticsName.routineCount)
    const now = new Date()
    const commit = (write: (batch: WriteBatch) => void) => {
      const batch = writeBatch(database).update(routine, { updatedAt: now })
      write(batch)
      return ifStored(batch.commit(), [routine, counter])
    }
    const counted = [
      commit(batch => batch.update(counter, { value: increment(-1), updatedAt: now })),
      commit(batch => raiseCounter(batch, { userUid, name: StatisticsName.deletedRoutineCount })),
    ]
    await reported('StatisticsRepository.countDeleted', Promise.all(counted))
  }

  onList(
    callback: (counters: Answer<Statistics>) => void,
    { userUid }: { userUid: string },
  ): Unsubscribe {
    return listen('statisticsRepository.onList', Statistics, this.getCollection(userUid), callback)
  }

  onListByName(callback: (counters: Statistics[]) => void, { userUid, name }: Count): Unsubscribe {
    const named = query(this.getCollection(userUid), where('name', '==', name))
    return listen('statisticsRepository.onListByName', Statistics, named, callback)
  }

  listByUserUid(userUid: string): Promise<Statistics[]> {
    return list('StatisticsRepository.listByUserUid', Statistics, this.getCollection(userUid))
  }

  /** Replaces the counters, whatever other phones have counted. */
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
  /** Returns at once. */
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
