/** A store with one full day, without a cloud. */
import { configureStore } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { LIGHT_COLORS } from '#/assets/palettes'
import { addDays, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus, RoutineTime } from '#/domain/enums'
import { GROUP_END, GROUP_START, type GroupMarker } from '#/domain/home-table/home-table'
import { HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { TodoStatus } from '#/domain/home-table/todo'
import { Language } from '#/domain/language'
import { defaultInteractionFlag, UserProfile } from '#/domain/people/user-profile'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import {
  sampleRecord,
  sampleRoutine,
  sampleTodo,
  sampleVersion,
  snapshot,
} from '#/domain/testing/samples'
import { rootReducer } from '#/store/account'
import { loadingHomeTablePanelFinished, selectedDateUpdated } from '#/store/slices/home'
import { routinesFetched } from '#/store/slices/routine'
import { routineGroupOwnersFetched } from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplatesFetched } from '#/store/slices/routine-group-owner-template'
import { routineRecordsFetched } from '#/store/slices/routine-record'
import { routineRecordTemplatesFetched } from '#/store/slices/routine-record-template'
import { todosFetched } from '#/store/slices/todo'
import { userProfileFetched } from '#/store/slices/user'
import { watchRecording } from '#/store/workers/home/recording'

/**
 * Taken once and cut to the start of the day, so all dates derived from it agree and can be
 * compared by their time.
 */
const today = startOfDay(new Date())
const { success, rest, skip, empty, disabled, vacation } = RoutineRecordStatus
const { Morning, Day, Night } = RoutineTime

/**
 * Derived from `copyWith`, so the changes accepted by the sample rows follow that method's
 * parameter.
 */
type Changes = Parameters<HomeTableItemInfo['copyWith']>[0]

/**
 * The keys must match the English texts in `makeRows` character by character, including the curly
 * apostrophe. A text without an entry stays in English.
 */
const korean: Record<string, string> = {
  'Drink a glass of water': '물 한 잔 마시기',
  'When I wake up': '일어나자마자',
  'Go through the ten words that I marked in yesterday’s reading, and say each one aloud':
    '어제 책에서 표시해 둔 단어 열 개를 소리 내어 읽으면서 하나씩 다시 외우기',
  'On the way home from work, on the underground': '퇴근하는 지하철 안에서',
  'Morning start': '아침 시작',
  'Make the bed': '이불 정리하기',
  Stretch: '스트레칭',
  'Evening wind-down': '하루 마무리',
  'How am I today?': '오늘 내 기분은?',
  Weight: '몸무게 재기',
  Steps: '만 보 걷기',
  'Off to bed': '잠자리에 들기',
  'Thirty days without sugar': '30일 동안 설탕 끊기',
  'Call mum': '엄마한테 전화하기',
  'Buy milk': '우유 사기',
}

/**
 * Builds the rows of a realistic day in the order of the table. A group is a start marker, the row
 * of its owner, its members and an end marker, so rows must stay between the right markers when
 * they are moved.
 */
function makeRows(language: Language, date: Date): (HomeTableItemInfo | GroupMarker)[] {
  // Only Korean is translated. Other languages, and texts that are missing from the table above,
  // fall back to the English text, and an empty text stays empty.
  const word = (text: string) => (language === Language.KO && korean[text]) || text
  // Numbers the routines in the order of the calls below, so the same row has the same id on every
  // day. `Make the bed`, for example, is both `routine-3` and `routine-12`. A routine added in the
  // middle shifts the ids of all that follow it.
  let count = 0
  const routine = (
    title: string,
    icon: string,
    changes: Changes = {},
    variant?: RoutineVariant,
  ) => {
    count += 1
    const id = `routine-${count}`
    // The record, the routine and its version share one id, which ties them together. The changes
    // are applied to the finished row, so they can replace the values set here, such as the time.
    // `occasion` comes after the spread, so the translated text wins, and a row without one gets
    // an empty text.
    return HomeTableItemInfo.fromRoutineRecord(
      sampleRecord({ date, routineId: id, title: word(title), icon, time: [Day] }),
      sampleRoutine({ id, variant }),
      sampleVersion({ routineId: id }),
    ).copyWith({ ...changes, occasion: word(changes.occasion ?? '') })
  }
  // Makes the row of a group's owner. The owner and its template both start nine days before the
  // shown date, so the group already exists on that day. The groups differ only in id, title and
  // timer.
  const group = (id: string, title: string, isTimerEnabled: boolean) => {
    const times = { createdAt: today, updatedAt: today }
    const owner = new RoutineGroupOwner({
      ...times,
      id,
      userUid: 'kim',
      startDate: addDays(date, -9),
    })
    const template = new RoutineGroupOwnerTemplate({
      ...times,
      userUid: 'kim',
      routineGroupOwnerId: id,
      title: word(title),
      occasion: '',
      icon: '🌅',
      validAfter: addDays(date, -9),
      isSecret: false,
      isTimerEnabled,
      isAlarmEnabled: false,
      isSoundAlarm: false,
      timerInfo: {},
    })
    return HomeTableItemInfo.fromRoutineGroupOwner(owner, template, date)
  }
  // Spread into each routine between the markers. The markers alone don't set this flag on a row.
  const member = { isInGroup: true }
  return [
    routine('Drink a glass of water', '💧', {
      occasion: 'When I wake up',
      time: [Morning],
      isAlarmEnabled: true,
    }),
    routine(
      'Go through the ten words that I marked in yesterday’s reading, and say each one aloud',
      '📖',
      {
        occasion: 'On the way home from work, on the underground',
        status: success,
        longMemo: 'memo',
        shortMemo: '12 / 30',
      },
      RoutineVariant.Vocabulary,
    ),
    GROUP_START,
    group('group-1', 'Morning start', true),
    routine('Make the bed', '🛏', { ...member, status: success, time: [Morning] }),
    routine('Stretch', '🤸', { ...member, status: empty, time: [Morning] }),
    GROUP_END,
    routine('How am I today?', '🙂', {}, RoutineVariant.Emotion),
    routine('Weight', '⚖️', { status: rest, shortMemo: '62.4' }, RoutineVariant.Weight),
    routine('Steps', '👟', { status: skip, recurrenceTimes: 3 }, RoutineVariant.StepCount),
    routine('Off to bed', '🌙', { time: [Night], isSecret: true }, RoutineVariant.TimeStamp),
    routine(
      'Thirty days without sugar',
      '🍩',
      { successCount: 12, highlightColor: LIGHT_COLORS.highlightColor3 },
      RoutineVariant.PeriodChallenge,
    ),
    routine('Stretch', '🧘', { status: disabled }),
    routine('Call mum', '📞', { status: vacation, highlightColor: LIGHT_COLORS.highlightColor7 }),
    GROUP_START,
    group('group-2', 'Evening wind-down', false),
    routine('Make the bed', '📚', { ...member, recurrenceTimes: 2 }),
    GROUP_END,
    HomeTableItemInfo.fromTodo(sampleTodo({ id: 'todo-1', date, title: word('Call mum') })),
    HomeTableItemInfo.fromTodo(
      sampleTodo({ id: 'todo-2', date, title: word('Buy milk'), status: TodoStatus.success }),
    ),
  ]
}

/** An unrealistic number of rows, for testing the table's performance. */
const makeManyRows = (count: number, date: Date) =>
  Array.from({ length: count }, (_, index) => {
    // The id doesn't contain the date, so the same rows come back on every day and only their
    // status moves.
    const id = `many-${index}`
    // Every third row has an occasion, so the rows aren't all alike. One row in four is done, and
    // which one depends on the date: on the 5th it is index 3, 7 and so on, because 3 + 5 is
    // divisible by 4, and on the 6th it is index 2, 6 and so on. Changing the day thus changes the
    // status of about half the rows.
    return HomeTableItemInfo.fromRoutineRecord(
      sampleRecord({ date, routineId: id, title: `Routine ${index + 1}`, icon: '💧', time: [] }),
      sampleRoutine({ id }),
    ).copyWith({
      occasion: index % 3 ? '' : 'When I wake up',
      status: (index + date.getDate()) % 4 ? empty : success,
    })
  })

/**
 * Creates a store, fills it with a profile and today's rows, and returns it with functions to
 * change both. A `count` of 0 gives the realistic day, and any other count gives that many simple
 * rows.
 */
export function openLivedInDay(language: Language, count: number) {
  const sagas = createSagaMiddleware()
  const store = configureStore({
    reducer: rootReducer,
    // The rows are class instances and contain dates, which the serializability check would
    // report. Both checks also go through the state and would distort measurements with many rows.
    // Without thunk, functions can't be dispatched to this store.
    middleware: getDefault =>
      getDefault({ serializableCheck: false, immutableCheck: false, thunk: false }).concat(sagas),
  })
  // A saga can run only after the middleware is part of a store, so this has to follow
  // `configureStore`. It starts before the first dispatch and is the only worker here.
  sagas.run(watchRecording)

  /** Provides the data that the rows' menus and memos need. */
  const showSources = (rows: HomeTableItemInfo[]) => {
    const of = (variant: HomeTableItemVariant) => rows.filter(row => row.variant === variant)
    // Wraps each result in a list of one, keyed by the row's id, as in `{ 'routine-1': [version]
    // }`.
    const byId = <Item>(items: HomeTableItemInfo[], make: (row: HomeTableItemInfo) => Item) =>
      Object.fromEntries(items.map(row => [row.id, [make(row)]]))
    const routines = of(HomeTableItemVariant.Routine)
    const groups = of(HomeTableItemVariant.GroupOwner)
    // The sources are derived back from the rows, so their ids match what the table shows. A row
    // without a variant passes undefined and not null.
    store.dispatch(
      routinesFetched(
        routines.map(({ id, routineVariant }) =>
          sampleRoutine({ id, variant: routineVariant ?? undefined }),
        ),
      ),
    )
    store.dispatch(
      routineRecordTemplatesFetched(
        byId(routines, ({ id, title }) => sampleVersion({ routineId: id, title })),
      ),
    )
    store.dispatch(routineGroupOwnersFetched(groups.map(row => new RoutineGroupOwner(row))))
    store.dispatch(
      routineGroupOwnerTemplatesFetched(
        byId(
          groups,
          row =>
            new RoutineGroupOwnerTemplate({
              ...row,
              routineGroupOwnerId: row.id,
              validAfter: addDays(today, -9),
              isSoundAlarm: false,
              timerInfo: {},
            }),
        ),
      ),
    )
    store.dispatch(
      todosFetched(
        of(HomeTableItemVariant.Todo).map(({ id, date, title }) => sampleTodo({ id, date, title })),
      ),
    )
  }

  // `items` is what the table shows, including the group markers. `rows` leaves the markers out,
  // because they have no id or record.
  const makeDay = (date: Date) => {
    const items = count ? makeManyRows(count, date) : makeRows(language, date)
    const rows = items.filter(item => item instanceof HomeTableItemInfo)
    // A row's id is the id of its routine, so it becomes `routineId`. The explicit `id: undefined`
    // keeps the spread from also using it as the id of the record.
    const recordOf = (row: HomeTableItemInfo) =>
      sampleRecord({ ...row, id: undefined, routineId: row.id })
    return { items, rows, records: Object.fromEntries(rows.map(row => [row.id, [recordOf(row)]])) }
  }
  /** Cached, so that the time for changing the day can be measured. */
  const days = new Map<number, ReturnType<typeof makeDay>>()

  const showDay = (date: Date) => {
    // The time is the key, because a Map compares Date objects by identity and would miss an equal
    // date.
    const day = days.get(date.getTime()) ?? makeDay(date)
    days.set(date.getTime(), day)
    // The date is selected first and the table's items come last, so the sources and records are
    // already in the store when the new rows arrive. The sources are skipped for the many simple
    // rows. A day that was shown before is dispatched as it was first built.
    store.dispatch(selectedDateUpdated(date))
    if (!count) showSources(day.rows)
    store.dispatch(routineRecordsFetched(day.records))
    store.dispatch(loadingHomeTablePanelFinished(day.items))
  }

  // Each call builds the whole profile again from the values here, so changes from an earlier call
  // are lost unless they are passed again. `changes` comes last and wins. An `interactionFlag` in
  // it replaces all the flags and isn't merged with them.
  const setProfile = (changes: Record<string, unknown> = {}) =>
    store.dispatch(
      userProfileFetched(
        UserProfile.from(
          snapshot('kim', {
            userUid: 'kim',
            nickname: language === Language.KO ? '민아' : 'Mina',
            startedAt: addDays(today, -20),
            interactionFlag: {
              ...defaultInteractionFlag,
              firstHabitComplete: true,
              alarmNudgeComplete: true,
              habitShoppingOnboardingComplete: true,
              habitTableOnboardingComplete: true,
              habitRecordRestOnboardingComplete: true,
              firstHabitRecordRestSubmit: true,
            },
            ...changes,
          }),
        ),
      ),
    )

  setProfile()
  showDay(today)
  return { store, showDay, setProfile, today }
}
