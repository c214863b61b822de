/*
 * Measures how long the home table takes to build, and how long a tap on a row takes, for stores
 * of 50, 200 and 800 routines. `bench` cuts the network first, then opens one store for each size
 * and measures the build, and the taps only at 200. Filling a store has a fixed order: profile,
 * end of the first load, then the sample lists, since the empty answers of that load would
 * otherwise wipe them. Medians are reported so that a single slow run does not distort a figure.
 */
import { addDays, daysBetween, firstDay, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { UserProfile } from '#/domain/people/user-profile'
import { sampleRecord, sampleRoutine, sampleVersion, snapshot } from '#/domain/testing/samples'
import { wait } from '#/domain/wait'
import { database, disableNetwork } from '#/platform/documents'
import { buildHomeTableItems } from './build-home-table'
import { createStore } from './create-store'
import { homeTableInfoSuccess, loadingHomeTablePanelFinished } from './slices/home'
import { selectedOrderTemplateUpdated } from './slices/order'
import { routinesFetched } from './slices/routine'
import { rawRoutineRecordsEmitted } from './slices/routine-record'
import { rawRoutineRecordTemplatesEmitted } from './slices/routine-record-template'
import { userProfileFetched } from './slices/user'

/**
 * Sorts the given array in place. Of 31 durations it takes index 15, the true middle; of an even
 * number it takes the upper of the two middle ones.
 */
const median = (durations: number[]): number =>
  durations.sort((a, b) => a - b)[Math.floor(durations.length / 2)]

/** Creates a store with routines that are edited monthly and recorded daily for a year. */
async function openStore(count: number) {
  const store = createStore()
  const { startDate, finishDate } = store.getState().home
  const ids = Array.from({ length: count }, (_, index) => `routine-${index}`)
  const yearAgo = addDays(startDate, -365)
  // Twelve versions for each routine: the first is valid from `firstDay()`, the next from 30 days
  // after `yearAgo`, and the last from 330 days after it. With 200 routines that makes 2400
  // versions.
  const versions = ids.flatMap(routineId =>
    Array.from({ length: 12 }, (_, month) =>
      sampleVersion({
        routineId,
        validAfter: month === 0 ? firstDay() : addDays(yearAgo, month * 30),
      }),
    ),
  )
  // The store loads only one week of that year.
  const records = ids.flatMap(routineId =>
    daysBetween(startDate, finishDate)
      .filter(date => date < startOfDay(new Date()))
      .map(date => sampleRecord({ routineId, date, status: RoutineRecordStatus.success })),
  )
  const { selectedOrderTemplate } = store.getState().order
  // The ids are the same as those of the sample routines, so the order covers every row of the
  // table.
  const order = selectedOrderTemplate.copyWith({ userUid: 'kim', orderedIds: ids })
  store.dispatch(selectedOrderTemplateUpdated(order))
  const profile = snapshot('kim', { userUid: 'kim', startedAt: yearAgo })
  store.dispatch(userProfileFetched(UserProfile.from(profile)))
  // Offline, the cloud's answers are empty lists, which must not replace the lists below.
  while (store.getState().home.isLoadingHomeTablePanel) await wait(100)
  store.dispatch(routinesFetched(ids.map(id => sampleRoutine({ id, startDate: yearAgo }))))
  store.dispatch(rawRoutineRecordTemplatesEmitted(versions))
  store.dispatch(rawRoutineRecordsEmitted(records))
  // The table is built after the dispatches and not within them, so it gets a second before the
  // check.
  await wait(1_000)
  // Fails loudly, because timings of an empty or partial table would look better than they are.
  if (store.getState().home.homeTableData.dataIdList.length !== count)
    throw new Error('the table was not built')
  return store
}

type Store = Awaited<ReturnType<typeof openStore>>

/**
 * Each of the 31 runs includes the dispatch of the built items, so the reducers and subscribers
 * that it sets off count too.
 */
const measureBuild = (store: Store): number =>
  median(
    Array.from({ length: 31 }, () => {
      const start = performance.now()
      const state = store.getState()
      const items = buildHomeTableItems(state)
      store.dispatch(loadingHomeTablePanelFinished(items))
      return performance.now() - start
    }),
  )

/** Measures the time until the row has changed, and until `dispatch` returns. */
async function measureTaps(store: Store) {
  const rowTimes: number[] = []
  const turnTimes: number[] = []
  // Each tap takes a different row, up to 31 of them, so no row is measured after it has already
  // been changed.
  for (const id of store.getState().home.homeTableData.dataIdList.slice(0, 31)) {
    const before = store.getState().home.homeTableData.dataById[id]
    const nextInfo = before.copyWith({ status: RoutineRecordStatus.success })
    let start = 0
    let end = 0
    const stop = store.subscribe(() => {
      // A changed row is a new object, so comparing references is enough. `end` is still 0 until
      // the first change, and later notifications do not move it.
      if (!end && store.getState().home.homeTableData.dataById[id] !== before)
        end = performance.now()
    })
    start = performance.now()
    store.dispatch(homeTableInfoSuccess({ nextInfo }))
    turnTimes.push(performance.now() - start)
    // Counts only a change that subscribers hear of before `dispatch` returns, since the
    // subscription ends right after.
    rowTimes.push(end - start)
    stop()
    // Gives work that the tap left for later turns time to run, so that it does not slow down the
    // next measurement.
    await wait(20)
  }
  return { row: median(rowTimes), turn: median(turnTimes) }
}

export async function bench() {
  // Comes before any store is opened, so that no answer from the cloud mixes with the sample data.
  await disableNetwork(database)
  const figures: { name: string; value: number; unit: string; aim?: number }[] = []
  // Pairs of a number of routines and an aim in milliseconds. Only 200 has an aim; for the others
  // it is undefined and the figure is reported without one.
  for (const [count, aim] of [[50], [200, 8], [800]]) {
    const store = await openStore(count)
    const name = `The home table of ${count} routines after a year`
    figures.push({ name, value: measureBuild(store), unit: 'ms', aim })
    if (count !== 200) continue
    const { row, turn } = await measureTaps(store)
    figures.push(
      { name: 'From a tap to its new row, with 200 routines', value: row, unit: 'ms', aim: 2 },
      { name: 'All that a tap does in its own turn', value: turn, unit: 'ms' },
    )
  }
  return figures
}
