/** Explains routines that are done a number of times a week. */

import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { showDialog } from '#/services/modality'
import { gray80, gray90, opacityGray20 } from '#/ui/colors'
import { BaseModal, DialogCloseButton, GuideModal } from '#/ui/modals'
import { Screenshot } from '#/ui/screenshot'
import { Headline3, Paragraph2 } from '#/ui/typography'

/** True once the person has read the guide. */
const RECURRENCE_TIMES_GUIDE_MODAL = 'RECURRENCE_TIMES_GUIDE_MODAL'

/**
 * Has no state of its own. The modal's close request and the close button both run the close
 * function handed in by showDialog, so both ways out end the same dialog.
 */
function RecurrenceTimeHelpModal({ close }: { close(): void }) {
  return (
    <BaseModal maxWidth={320} overlayColor={opacityGray20} onRequestClose={close}>
      <View style={styles.help}>
        <Screenshot source={commonImages.toggleImage} style={styles.toggle} />
        <Headline3 color={gray90} textAlign="center">
          {t('CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_HELP_MODAL_HEADLINE')}
        </Headline3>
        <Paragraph2 color={gray80} style={styles.paragraph}>
          {t('CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_HELP_MODAL_PARAGRAPH')}
        </Paragraph2>
      </View>
      <DialogCloseButton size={32} onPress={close} />
    </BaseModal>
  )
}

/**
 * Stores nothing, unlike guideThroughSkips below, so the explanation opens on each call. It takes
 * no arguments and can therefore be passed directly as a press handler.
 */
export const explainSkips = (): void =>
  showDialog('RecurrenceTimeHelpModal', close => <RecurrenceTimeHelpModal close={close} />)

/**
 * The guide is dismissed and marked as read in the button's handler.
 */
const RecurrenceTimesGuideModal = ({ close }: { close(): void }) => (
  <GuideModal
    maxWidth={280}
    picture={commonImages.recurrenceTimesGuideImage}
    title={t('RECURRENCE_TIMES_GUIDE_MODAL_TITLE')}
    body={t('RECURRENCE_TIMES_GUIDE_MODAL_BODY')}
    buttonLabel={t('RECURRENCE_TIMES_GUIDE_MODAL_BUTTON_LABEL')}
    onPressButton={() => {
      close()
      // In the code here only this press writes the flag. A guide that goes away without it still
      // counts as unread, and guideThroughSkips will show it again.
      kvStorage.set(RECURRENCE_TIMES_GUIDE_MODAL, true)
    }}
  />
)

/**
 * Shows the guide after a routine with a number of times a week has been created. Returns false if
 * the person has already read it.
 */
export function guideThroughSkips(): boolean {
  // A value that was never stored counts as unread, just like false.
  if (kvStorage.getBoolean(RECURRENCE_TIMES_GUIDE_MODAL)) return false
  showDialog('RecurrenceTimesGuideModal', close => <RecurrenceTimesGuideModal close={close} />)
  // True means that the dialog was requested, not that it was read: the function returns without
  // waiting for the button.
  return true
}

const styles = StyleSheet.create({
  help: { alignItems: 'center', gap: 12, paddingTop: 48, paddingBottom: 24, paddingHorizontal: 20 },
  toggle: { width: 238, height: 64 },
  paragraph: { alignSelf: 'stretch' },
})
