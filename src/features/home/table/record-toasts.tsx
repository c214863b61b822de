import { type HomeTableItemInfo, HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { t } from '#/localization/translation'
import { vibrate } from '#/platform/haptics'
import { mayReceivePush } from '#/platform/push'
import { pickCongratulation, UPDATE_RECORD_SUCCESS_MESSAGES } from '#/services/congratulations'
import { dialog, pushModal, toast } from '#/services/modality'
import { RouteName } from '#/services/routes'
import { raiseFlag } from '#/store/raise-flag'
import type { RootState } from '#/store/reducers'
import { getRandomInt } from '#/ui/numbers'
import { ALARM_NUDGE_KEY, AlarmNudgeModal } from './alarm-nudge-modal'

/** The user state before the record. The profile can change before the toast shows. */
type User = RootState['user']

const FIRST_TOAST_DELAY = 1_500
const REST_TOAST_DELAY = 1_500
const TIP_DELAY = 3_000
/** There is no alarm suggestion on the first day, and no tip about rest days in the first three. */
const FIRST_NUDGE_DAY = 2
export const FIRST_REST_DAY = 4

interface Reward {
  firstHabitText?: string
  /** Whether the alarm suggestion opens the form with the alarm switched on. */
  routedAlarmEnabled?: boolean
}

/** Shows a toast for the first success and for about half of the later ones. */
export function showSuccessToast(
  info: HomeTableItemInfo,
  { profile, dayCount }: User,
  { firstHabitText, routedAlarmEnabled }: Reward = {},
): void {
  if (!profile) return
  const { nickname, interactionFlag } = profile

  const isNudged =
    dayCount >= FIRST_NUDGE_DAY &&
    !interactionFlag.alarmNudgeComplete &&
    !info.isAlarmEnabled &&
    mayReceivePush()
  if (isNudged) {
    const nudge = (
      <AlarmNudgeModal
        info={info}
        routedAlarmEnabled={routedAlarmEnabled ?? interactionFlag.habitFormVisitComplete}
      />
    )
    pushModal(dialog(ALARM_NUDGE_KEY, nudge, RouteName.Home))
    raiseFlag(profile, 'alarmNudgeComplete')
  } else if (!interactionFlag.firstHabitComplete) {
    pushModal(
      toast({
        key: info.id,
        icon: 'PelkoCelebrateIcon',
        text: firstHabitText ?? t('HOME_TABLE_PANEL_FIRST_HABIT_COMPLETE_TOAST_TEXT'),
        delay: FIRST_TOAST_DELAY,
      }),
    )
    vibrate()
    raiseFlag(profile, 'firstHabitComplete')
  } else if (getRandomInt(2) === 0) {
    const messages = UPDATE_RECORD_SUCCESS_MESSAGES[HomeTableItemStatus.success]
    // Another toast says more, such as that all of the morning's routines are done.
    pushModal({ ...toast(pickCongratulation(messages, nickname)), isOptional: true })
  }
}

export const showRestToast = ({ profile }: User): void =>
  pushModal({
    ...toast({
      ...pickCongratulation(
        UPDATE_RECORD_SUCCESS_MESSAGES[HomeTableItemStatus.rest],
        profile?.nickname,
      ),
      delay: REST_TOAST_DELAY,
    }),
    isOptional: true,
  })

/** Explains once that habits can rest for a day. */
export function showRestTip({ profile, dayCount }: User): void {
  if (dayCount >= FIRST_REST_DAY)
    pushModal(
      toast({
        key: 'restOnboarding',
        text: t('HOME_TABLE_PANEL_FIRST_ROUTINE_RECORD_REST_SUBMIT_TOAST_TEXT'),
        delay: TIP_DELAY,
      }),
    )
  raiseFlag(profile, 'firstHabitRecordRestSubmit')
}
