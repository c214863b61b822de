/**
 * Counts written diaries for the diary badge, each once, on whatever phone that is noticed first.
 * The count is made of the stored one, and marks the diaries in the same transaction.
 */
import { formatDateId, parseDateId } from '#/domain/dates'
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { raiseDiaryCounts } from '#/domain/lights/diary-count'
import { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import { KeptEdits, rewrite } from './kept-edits'
import { documentAt } from './records'

interface DiaryCount {
  userUid: string
  /** The id of the diary. */
  diary: string
  /** The day on which it was counted. */
  day: string
}

const counts = new KeptEdits<DiaryCount>({
  name: 'countDiaries',
  thingOf: ({ userUid }) => userUid,
  apply: applyCounts,
})

async function applyCounts(edits: DiaryCount[]) {
  const { userUid, day } = edits[0]!
  const profile = documentAt(`users/${userUid}`)
  const diaries = edits.map(({ diary }) => documentAt(`${profile.path}/daily_retrospects/${diary}`))
  await rewrite(
    () => [profile, ...diaries],
    (transaction, found) => {
      const [person] = readRecords(
        UserProfile,
        found.filter(({ ref }) => ref.path === profile.path),
        'countDiaries',
      )
      const uncounted = found.filter(
        snapshot =>
          snapshot.ref.path !== profile.path && !snapshot.data()?.isAppliedInRetrospectCount,
      )
      const updatedAt = new Date()
      for (const { ref } of uncounted)
        transaction.update(ref, { isAppliedInRetrospectCount: true, updatedAt })
      const raised = person && raiseDiaryCounts(person, uncounted.length, parseDateId(day))
      if (raised && uncounted.length > 0) transaction.update(profile, { ...raised, updatedAt })
    },
  )
  return profile
}

export function countDiaries(userUid: string, diaries: readonly DailyRetrospect[], today: Date) {
  const day = formatDateId(today)
  return Promise.all(diaries.map(diary => counts.add({ userUid, diary: diary.generateId(), day })))
}

/** One's own diaries as they will be marked. */
export const withWaitingMarks = (diaries: readonly DailyRetrospect[]): DailyRetrospect[] =>
  diaries.map(diary =>
    counts.waiting.some(
      waiting => waiting.userUid === diary.userUid && waiting.diary === diary.generateId(),
    )
      ? diary.copyWith({ isAppliedInRetrospectCount: true })
      : diary,
  )

/** One's own profile with the diaries that are still to be counted. */
export function withWaitingCounts(profile: UserProfile): UserProfile {
  const waiting = counts.waiting.filter(({ userUid }) => userUid === profile.userUid)
  const raised =
    waiting[0] && raiseDiaryCounts(profile, waiting.length, parseDateId(waiting[0].day))
  return raised ? profile.copyWith(raised) : profile
}
