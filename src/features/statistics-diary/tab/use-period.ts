import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { TrafficLight } from '#/domain/lights/traffic-light'
import { holds, keepNewest, keepNewestRecords, type Period } from '#/domain/statistics/periods'
import type { PeriodRecords } from '#/domain/statistics/routine-tables'
import { painted } from '#/platform/schedule'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { type Load, useLoad } from '#/ui/screen/use-load'
import type { PeriodQuery } from './queries'
import { SharedReads } from './shared-reads'

export interface PanelProps {
  /** True if the panel's tab is selected and the statistics are on the screen. */
  isShown: boolean
}

const REMEMBERED_PERIODS = 12

/** Freezes the data of a hidden panel, so that ticking a routine on Home does not rerender it. */
export const useWhileShown = <Value>(isShown: boolean, select: (state: RootState) => Value) =>
  useAppSelector(select, (last, next) => !isShown || last === next)

/**
 * Loads a period, and reloads it whenever its panel is shown again. While a known period reloads,
 * its last data stays visible.
 */
export function usePeriod<Value>(
  period: PeriodQuery,
  isShown: boolean,
  load: (period: PeriodQuery, reads: SharedReads, seen?: NoInfer<Value>) => Promise<Value>,
): Load<Value> {
  const key = `${period.userUid}/${+period.startDate}`
  const [seen, setSeen] = useState<(readonly [string, Value])[]>([])
  const [reads] = useState(() => new SharedReads())
  const known = seen.find(([other]) => other === key)?.[1]
  const loading = useLoad(`${key}/${+period.today}`, async () => {
    // Shows the known data before loading.
    if (known) await painted()
    const value = await load(period, reads, known)
    setSeen(periods => [
      [key, value],
      ...periods.filter(([other]) => other !== key).slice(0, REMEMBERED_PERIODS),
    ])
    return value
  })
  const data = {
    ...loading,
    refresh() {
      reads.forget()
      loading.refresh()
    },
  }

  const wasShown = useRef(true)
  const refresh = useEffectEvent(data.refresh)
  useEffect(() => {
    if (isShown && !wasShown.current) refresh()
    wasShown.current = isShown
  }, [isShown])

  return data.value || !known
    ? data
    : { ...data, status: 'loaded', value: known, isRefreshing: data.status === 'loading' }
}

/** Merges Home's newer records into the loaded ones, so that they show without a reload. */
export function useWithHomeRecords<Stored extends PeriodRecords>(
  stored: Stored | undefined,
  isShown: boolean,
) {
  const held = useWhileShown(isShown, ({ routineRecord }) => routineRecord.rawRoutineRecords)
  const deletedIds = useWhileShown(isShown, ({ routine }) => routine.deletedIds)
  if (!stored) return undefined
  const copies = [...stored.records, ...held.filter(({ date }) => holds(stored, date))]
  return {
    ...stored,
    routines: stored.routines.filter(({ id }) => !deletedIds.includes(id)),
    records: keepNewestRecords(copies).filter(({ routineId }) => !deletedIds.includes(routineId)),
  }
}

/**
 * Merges Home's newer lights into the loaded ones. Leaves out the lights of days without items,
 * because they exist only on Home and are never stored.
 */
export function useWithHomeLights<Stored extends Period & { lights: readonly TrafficLight[] }>(
  stored: Stored | undefined,
  isShown: boolean,
) {
  const held = useWhileShown(isShown, ({ trafficLight }) => trafficLight.trafficLights)
  if (!stored) return undefined
  const counted = held.filter(light => holds(stored, light.date) && light.totalRecordCount > 0)
  return { ...stored, lights: keepNewest([...stored.lights, ...counted], ({ date }) => `${+date}`) }
}
