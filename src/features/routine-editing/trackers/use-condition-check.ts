import { useRef, useState } from 'react'
import { getDifference } from '#/domain/dates'
import { StatisticsName } from '#/domain/lights/statistics'
import { CONDITION_SCORES, hasNewContent, readCondition } from '#/domain/routines/condition-check'
import { getRoutineRecord } from '#/domain/routines/routine-days'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import {
  getEffectiveTemplate,
  getValidRoutineRecordTemplates,
} from '#/domain/routines/routine-template-versioning'
import { showSuccessToast } from '#/features/home/table/record-toasts'
import { raiseCounters } from '#/features/routine-editing/raise-counters'
import { t } from '#/localization/translation'
import { impactLight } from '#/platform/haptics'
import { trackEvent } from '#/services/analytics'
import { formatBoolean, getRecurrenceTrackingType, unlessSecret } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { homeTableInfoConditionCheckSuccess } from '#/store/slices/home'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'

/** Counts each record only once, however often it is saved. */
function countOnce(record: RoutineRecord, hasMemo: boolean): void {
  raiseCounters(record.userUid, {
    [StatisticsName.routineSuccessOrRestCount]: !record.isSuccessOrRestAppliedInAchievement,
    [StatisticsName.shortMemoCount]: !record.isShortMemoAppliedInAchievement,
    [StatisticsName.longMemoCount]: hasMemo && !record.isLongMemoAppliedInAchievement,
  })
}

/** The state of the mood tracker's screen until it is saved or discarded. */
export function useConditionCheck({ route, navigation }: ScreenProps<RouteName.ConditionCheck>) {
  const { info } = route.params
  const store = useAppStore()
  const recorded = readCondition(info)
  const [condition, setCondition] = useState(recorded)
  const { score, emotions, memo } = condition
  const isSaved = useRef(false)

  const { allowLeaving } = useConfirmLeave(hasNewContent(condition, recorded), {
    key: 'ConditionCheckContentChangeModal',
    title: t('CONDITION_CHECK_SCREEN_CONTENT_CHANGE_MODAL_HEADLINE'),
    body: undefined,
    negativeButtonLabel: t('CONDITION_CHECK_SCREEN_CONTENT_CHANGE_MODAL_NEGATIVE_BUTTON_LABEL'),
    positiveButtonLabel: t('CONDITION_CHECK_SCREEN_CONTENT_CHANGE_MODAL_POSITIVE_BUTTON_LABEL'),
  })

  const save = () => {
    // Read before the record changes.
    const { user, routineRecord, routineRecordTemplate } = store.getState()
    const record = getRoutineRecord({
      allRecords: routineRecord.routineRecords[info.id],
      selectedDate: info.date,
    })
    const version = getEffectiveTemplate({
      allTemplates: getValidRoutineRecordTemplates(
        routineRecordTemplate.routineRecordTemplates,
        info.id,
      ),
      selectedDate: info.date,
    })
    if (isSaved.current || !record || !version) return
    impactLight()
    store.dispatch(
      homeTableInfoConditionCheckSuccess({
        opened: info,
        currentScore: score,
        customMemo: memo,
        currentEmotions: emotions,
      }),
    )
    isSaved.current = true
    allowLeaving()
    navigation.goBack()
    countOnce(record, memo !== '')
    showSuccessToast(info, user, {
      firstHabitText: t('CONDITION_CHECK_SCREEN_TOAST_TEXT'),
      routedAlarmEnabled: false,
    })
    trackEvent({
      eventName: EventNames.save_routine_record_complete,
      data: {
        ...unlessSecret(record, { Title: record.title }),
        'Routine Variant': info.routineVariant,
        SuccessOrRest: 'Success',
        When: getDifference(record.date),
        highlight: formatBoolean(Boolean(record.highlightColor)),
        Secret: formatBoolean(record.isSecret),
        'Time Filter': record.time,
        RecurrenceType: getRecurrenceTrackingType(version),
        category: record.category,
      },
    })
  }

  return {
    condition,
    isComplete: CONDITION_SCORES.includes(score),
    setScore: (chosen: number) => setCondition({ ...condition, score: chosen }),
    setMemo: (text: string) => setCondition({ ...condition, memo: text }),
    toggleEmotion: (name: string) =>
      setCondition({
        ...condition,
        emotions: emotions.includes(name)
          ? emotions.filter(other => other !== name)
          : [...emotions, name],
      }),
    save,
  }
}
