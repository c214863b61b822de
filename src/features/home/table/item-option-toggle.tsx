import { useAtomValue } from 'jotai'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { isTimeStampRoutine, isTrackRoutine } from '#/domain/routines/routine-variant'
import { languageAtom } from '#/localization/atoms'
import {
  BasicRoutineRecordOptionToggle,
  TodoOptionToggle,
  TrackRoutineRecordOptionToggle,
} from '#/ui/record-options'

type Report = (info: HomeTableItemInfo) => void

/** The actions of the option bar. Each row shows only the buttons that it supports. */
export interface RecordOptionHandlers {
  onPressSuccess?: Report
  onPressRest?: Report
  onPressSkip?: Report
  onPressDelay?: Report
  /**
   * Required, unlike the actions above, because all three bars receive the memo handlers. An
   * optional handler that is absent turns its button into a no-op.
   */
  onPressShortMemo: Report
  onPressLongMemo: Report
}

export function ItemOptionToggle({
  info,
  onPressSuccess,
  onPressRest,
  onPressSkip,
  onPressDelay,
  onPressShortMemo,
  onPressLongMemo,
}: RecordOptionHandlers & { info: HomeTableItemInfo }) {
  const common = {
    status: info.status,
    language: useAtomValue(languageAtom),
    onPressShortMemo: () => onPressShortMemo(info),
    onPressLongMemo: () => onPressLongMemo(info),
  }
  if (info.variant === HomeTableItemVariant.Todo)
    return <TodoOptionToggle {...common} onPressDelay={() => onPressDelay?.(info)} />

  const routine = {
    ...common,
    isRecurrenceTimesRoutine: Boolean(info.recurrenceTimes),
    onPressRest: () => onPressRest?.(info),
    onPressSkip: () => onPressSkip?.(info),
  }
  const hasRecordedValue =
    isTrackRoutine(info.routineVariant) || isTimeStampRoutine(info.routineVariant)
  return hasRecordedValue ? (
    <TrackRoutineRecordOptionToggle {...routine} onPressSuccess={() => onPressSuccess?.(info)} />
  ) : (
    <BasicRoutineRecordOptionToggle {...routine} />
  )
}
