import { onTestFinished } from 'vitest'
import { core } from '#/data/core'
import { signUp } from '#/data/testing/people'
import { addDays, firstDay, startOfDay } from '#/domain/dates'
import { TodoTime } from '#/domain/home-table/todo'
import { Language } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { sampleVersion } from '#/domain/testing/samples'
import { uuid } from '#/platform/uuid'
import { createStore } from '#/store/create-store'
import type { CreateRoutinePayload } from '#/store/slices/routine'
import type { CreateRoutineGroupOwnerPayload } from '#/store/slices/routine-group-owner'
import type { CreateTodoPayload } from '#/store/slices/todo'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'

export const today = startOfDay(new Date())

/** A new person, signed in on this phone. */
export async function signUpWithProfile(): Promise<UserProfile> {
  const { uid, email } = await signUp()
  return core.user.create({
    userUid: uid,
    email,
    nickname: 'Mina',
    language: Language.EN,
    country: 'US',
    mobile: '',
    smsEnabled: false,
    emailEnabled: false,
    appPushEnabled: false,
  })
}

/** A new person's store, as it is before anything of theirs is loaded. */
export async function openStore() {
  const profile = await signUpWithProfile()
  return { profile, store: openStoreOf(profile) }
}

/** The same person's store after a restart; what is in the phone's storage is still there. */
export function openStoreOf(profile: UserProfile) {
  const store = createStore()
  store.dispatch(userProfileFetched(profile))
  onTestFinished(() => void store.dispatch(userProfileCleared()))
  return store
}

export function newRoutine(
  userUid: string,
  changes: Partial<CreateRoutinePayload> = {},
): CreateRoutinePayload {
  return {
    ...sampleVersion(),
    id: uuid(),
    userUid,
    routineVariant: RoutineVariant.Basic,
    startDate: addDays(today, -30),
    finishDate: null,
    goalCount: null,
    successCount: null,
    recurrenceStartedAt: firstDay(),
    ...changes,
  }
}

export const newGroup = (userUid: string, title: string): CreateRoutineGroupOwnerPayload => ({
  id: uuid(),
  userUid,
  title,
  startDate: addDays(today, -30),
  finishDate: null,
  occasion: '',
  icon: '🌅',
  highlightColor: null,
  isTimerEnabled: false,
  isAlarmEnabled: false,
  isSoundAlarm: false,
  alarmTime: null,
  timerInfo: {},
  isSecret: false,
})

/** Its title is its id. */
export const newTodo = (userUid: string, id: string, date = today): CreateTodoPayload => ({
  id,
  userUid,
  date,
  title: id,
  occasion: '',
  reason: '',
  icon: '🛒',
  category: [],
  time: [TodoTime.Day],
  isAlarmEnabled: false,
  isSoundAlarm: false,
  alarmTime: null,
  isSecret: false,
  highlightColor: null,
})
