import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { t } from '#/localization/translation'
import { trackRoutineMenuPress } from '#/services/routine-events'
import { confirm } from '#/ui/modals'

/** Asks for confirmation before a paused routine resumes. */
export function confirmRestart(
  { variant }: Routine,
  { title }: RoutineRecordTemplate,
  onConfirm: () => void,
): void {
  trackRoutineMenuPress(variant, 'restart')
  confirm({
    key: 'restartConfirmModal',
    title: t('VACATION_ROUTINE_SCREEN_RESTART_MODAL_TITLE'),
    body: t('VACATION_RESTART_MODAL_BODY', { title }),
    negativeButtonLabel: t('ROUTINE_ACTION_NEGATIVE_BUTTON_LABEL'),
    positiveButtonLabel: t('VACATION_RESTART_MODAL_POSITIVE_BUTTON_LABEL'),
    onConfirm,
  })
}
