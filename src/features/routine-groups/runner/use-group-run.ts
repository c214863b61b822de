import { useIsFocused } from '@react-navigation/native'
import { useReducer, useState } from 'react'
import { MemoType } from '#/domain/enums'
import { type HomeTableItemInfo, HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { getWayToSuccess } from '#/domain/home-table/recording'
import {
  advanceRun,
  type GroupRun,
  getOpenMembers,
  getPlannedSeconds,
  type RunEvent,
  sumPlannedSeconds,
  unstartedRun,
} from '#/domain/routines/group-run'
import { markFirstRecord } from '#/features/home/table/green-light-mark'
import { closeRecordOptions } from '#/features/home/table/use-record-options'
import { impactLight } from '#/platform/haptics'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { homeTableInfoSuccess, recordMemoSelected } from '#/store/slices/home'

/** The current member, with everything that its clock, cues and notifications need. */
export interface Playing {
  run: GroupRun
  member: HomeTableItemInfo
  nextTitle: string | null
  groupTitle: string
  /** Planned seconds of the members after this one. */
  waitingSeconds: number
  /** True while the person enters the number or condition of the completed member. */
  isRecording: boolean
}

const advanceNow = (run: GroupRun, event: RunEvent) => advanceRun(run, event, Date.now())

function record({ dispatch }: AppStore, info: HomeTableItemInfo): void {
  markFirstRecord(dispatch)
  const way = getWayToSuccess(info)
  if (way === 'conditionCheck') navigateTo(RouteName.ConditionCheck, { info })
  else if (way === 'atOnce')
    dispatch(
      homeTableInfoSuccess({ nextInfo: info.copyWith({ status: HomeTableItemStatus.success }) }),
    )
  else
    dispatch(
      recordMemoSelected({
        info,
        type: MemoType.Short,
        autoFocus: true,
        readOnly: false,
        isCompletion: true,
      }),
    )
}

/** Runs a group of the home table. A member stays until it is skipped or recorded. */
export function useGroupRun(ownerId: string) {
  const store = useAppStore()
  const isFocused = useIsFocused()
  const hasMemo = useAppSelector(({ home }) => home.homeMemo !== null)
  const table = useAppSelector(({ home }) => home.homeTableData)
  const settings = useAppSelector(({ routineGroupOwnerTemplate }) =>
    routineGroupOwnerTemplate.routineGroupOwnerTemplates[ownerId]?.at(-1),
  )
  const timerInfo = settings?.timerInfo ?? {}
  const [run, send] = useReducer(advanceNow, unstartedRun)

  const queue = getOpenMembers(table, ownerId)?.filter(({ id }) => !run.skippedIds.includes(id))
  const [initialQueue, setInitialQueue] = useState(queue)
  if (queue && !initialQueue) setInitialQueue(queue)

  const member = queue?.at(0)
  const waiting = queue?.slice(1) ?? []
  const planned = member ? getPlannedSeconds(timerInfo, member.id) : 0
  // Dispatched during render, so that no frame or effect sees the new member with the old clock.
  if (member && (member.id !== run.memberId || planned !== run.planned))
    send({ type: 'start', memberId: member.id, planned })

  const playing: Playing | undefined = member && {
    run,
    member,
    nextTitle: waiting.at(0)?.title ?? null,
    groupTitle: settings?.title ?? '',
    waitingSeconds: sumPlannedSeconds(timerInfo, waiting),
    isRecording: member.id in run.actualSeconds && (hasMemo || !isFocused),
  }

  return {
    playing,
    /** True after another device has ungrouped or deleted the group. */
    isGone: !queue && Boolean(initialQueue),
    summary: queue?.length === 0 ? { run, members: initialQueue ?? [], timerInfo } : undefined,
    settings,
    togglePause: () => send({ type: run.pausedAt === null ? 'pause' : 'resume' }),
    skip() {
      closeRecordOptions(store)
      send({ type: 'skip' })
    },
    complete() {
      if (!member) return
      closeRecordOptions(store)
      impactLight()
      send({ type: 'complete' })
      record(store, member)
    },
  }
}
