/*
 * Guards the removal of a record that has a measured value. confirmRemoval asks first and runs the
 * caller's removal only after a positive answer; a negative answer leads to a hint about editing,
 * which a stored flag limits to one appearance.
 */
import { StyleSheet } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { dismissOwn, showDialog } from '#/services/modality'
import { Image } from '#/ui/image'
import { GuideModal, ImageConfirmModal } from '#/ui/modals'

const EDIT_HINT_KEY = 'ALREADY_SHOWN_EDIT_TOGGLE_MODAL_KEY'

const HINT_KEY = 'ShowTrackRoutineEditInformationModal'
/**
 * Must be the same key in showDialog and dismissOwn, because the buttons close the dialog by key.
 */
const WARNING_KEY = 'TrackRoutineWarningModal'

/** Explains once that a long press edits a recorded value without removing the record. */
function showEditHint(): void {
  if (kvStorage.getBoolean(EDIT_HINT_KEY)) return
  // Stored before the dialog opens, so the hint counts as shown however it is closed.
  kvStorage.set(EDIT_HINT_KEY, true)
  showDialog(HINT_KEY, close => (
    <GuideModal
      picture={resourceRef.current.editModalImage}
      title={t('HOME_TABLE_PANEL_TRACK_ROUTINE_EDIT_MODAL_MAIN_TITLE')}
      body={t('HOME_TABLE_PANEL_TRACK_ROUTINE_EDIT_MODAL_SUB_TITLE')}
      buttonLabel={t('HOME_TABLE_PANEL_TRACK_ROUTINE_EDIT_MODAL_CTA')}
      onPressButton={() => {
        close()
        trackEvent({ eventName: EventNames.press_track_routine_edit_modal_cta })
      }}
      onRequestClose={close}
    />
  ))
}

/** Asks for confirmation before a record is removed together with its measured value. */
export function confirmRemoval(remove: () => void): void {
  // Only builds a button handler; nothing happens until the press.
  const answer = (cta: string, then: () => void) => () => {
    // The dialog is dismissed before the answer takes effect, so the edit hint opens after the
    // warning. If dismissOwn returns false, the press is ignored and the removal does not run.
    if (!dismissOwn(WARNING_KEY)) return
    // The value is a fixed text rather than the translated label, so it does not vary with the
    // app's language.
    trackEvent({ eventName: EventNames.press_record_cancel_modal_cta, data: { cta } })
    then()
  }
  showDialog(WARNING_KEY, () => (
    <ImageConfirmModal
      image={<Image source={resourceRef.current.eraserEditModalIcon} style={styles.eraser} />}
      title={t('HOME_TABLE_PANEL_TRACK_ROUTINE_CANCEL_CONFIRM_MODAL_TITLE')}
      body={t('HOME_TABLE_PANEL_TRACK_ROUTINE_CANCEL_CONFIRM_MODAL_MESSAGE')}
      isPositiveButtonLabelColorRed
      positiveButtonLabel={t('HOME_TABLE_PANEL_TRACK_ROUTINE_MODAL_CANCLE_BUTTON_LABEL')}
      onClickPositiveButton={answer('취소할게', remove)}
      negativeButtonLabel={t('HOME_TABLE_PANEL_TRACK_ROUTINE_MODAL_NEGATIVE_BUTTON_LABEL')}
      onClickNegativeButton={answer('아니', showEditHint)}
    />
  ))
}

const styles = StyleSheet.create({
  eraser: { width: 72, height: 72 },
})
