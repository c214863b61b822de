import { put, select } from 'typed-redux-saga'
import { dayNumber } from '#/domain/dates'
import { ALL_ROUTINE_TIMES, RoutineRecordStatus, RoutineTime } from '#/domain/enums'
import { isDisabledStatus } from '#/domain/home-table/record-cell'
import { getRoutineRecord } from '#/domain/routines/routine-days'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { t } from '#/localization/translation'
import { pushModal, toast } from '#/services/modality'
import type { RootState } from '#/store/reducers'
import { trafficLightsFetched } from '#/store/slices/traffic-light'

/** The flag on the day's light that prevents a second toast, and the name in the toast. */
const timesOfDay = {
  [RoutineTime.Morning]: {
    flag: 'isMorningRoutineCompleted',
    name: 'HOME_TABLE_PANEL_TIME_ALL_COMPLETE_TOAST_MORNING',
  },
  [RoutineTime.Day]: {
    flag: 'isDayRoutineCompleted',
    name: 'HOME_TABLE_PANEL_TIME_ALL_COMPLETE_TOAST_DAY',
  },
  [RoutineTime.Night]: {
    flag: 'isNightRoutineCompleted',
    name: 'HOME_TABLE_PANEL_TIME_ALL_COMPLETE_TOAST_NIGHT',
  },
} as const

const done = [RoutineRecordStatus.success, RoutineRecordStatus.rest]

/** Shows a toast, once a day, when the last routine of the morning, day or night is done. */
export function* celebrateTimesOfDay(latest: RoutineRecord) {
  const { routineRecord, trafficLight } = yield* select((state: RootState) => state)
  const { trafficLights } = trafficLight
  const light = trafficLights.find(({ date }) => dayNumber(date) === dayNumber(latest.date))
  if (!light) return

  // The store does not have the latest record yet.
  const open = Object.entries(routineRecord.routineRecords).flatMap(([routineId, allRecords]) => {
    const held = getRoutineRecord({ allRecords, selectedDate: latest.date })
    const record = routineId === latest.routineId ? latest : held
    return record && !isDisabledStatus(record.status) && !done.includes(record.status)
      ? [record]
      : []
  })
  const complete = ALL_ROUTINE_TIMES.filter(
    time => latest.time.includes(time) && !open.some(record => record.time.includes(time)),
  )
  const celebrated = complete.filter(time => !light[timesOfDay[time].flag])
  if (celebrated.length === 0) return

  const flags = Object.fromEntries(celebrated.map(time => [timesOfDay[time].flag, true]))
  const next = light.copyWith({ ...flags, updatedAt: new Date() })
  // The flags are saved with the light, which is computed after every result.
  yield* put(trafficLightsFetched(trafficLights.map(held => (held === light ? next : held))))

  const time = celebrated.map(each => t(timesOfDay[each].name)).join(', ')
  const text =
    complete.length === ALL_ROUTINE_TIMES.length
      ? t('HOME_TABLE_PANEL_TIME_ALL_COMPLETE_TOAST_TEXT')
      : t('HOME_TABLE_PANEL_TIME_COMPLETE_TOAST_TEXT', { time })
  pushModal(toast({ key: 'routine', text, icon: 'PelkoGoodIcon' }))
}
