/** What is said about routines that are done a number of times a week. */

import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { showDialog } from '#/services/modality'
import { gray80, gray90, opacityGray20, routineGreen60, white } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { BaseModal, SimpleButtonModal } from '#/ui/modals'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph2 } from '#/ui/typography'

/** True once the person has read the guide. */
const RECURRENCE_TIMES_GUIDE_MODAL = 'RECURRENCE_TIMES_GUIDE_MODAL'

function RecurrenceTimeHelpModal({ close }: { close(): void }) {
  return (
    <BaseModal maxWidth={320} overlayColor={opacityGray20} onRequestClose={close}>
      <View style={styles.help}>
        <Image source={commonImages.toggleImage} contentFit="contain" style={styles.toggle} />
        <Headline3 color={gray90} textAlign="center">
          {t('CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_HELP_MODAL_HEADLINE')}
        </Headline3>
        <Paragraph2 color={gray80} style={styles.paragraph}>
          {t('CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_HELP_MODAL_PARAGRAPH')}
        </Paragraph2>
      </View>
      <Touchable aria-label={t('COMMON_CLOSE')} onPress={close} style={styles.close}>
        <XIcon width={32} height={32} fillColor={gray80} />
      </Touchable>
    </BaseModal>
  )
}

export const explainSkips = (): void =>
  showDialog('RecurrenceTimeHelpModal', close => <RecurrenceTimeHelpModal close={close} />)

const RecurrenceTimesGuideModal = ({ close }: { close(): void }) => (
  <SimpleButtonModal
    maxWidth={280}
    overlayColor={opacityGray20}
    buttonLabel={t('RECURRENCE_TIMES_GUIDE_MODAL_BUTTON_LABEL')}
    buttonStyles={{ backgroundColor: routineGreen60 }}
    buttonLabelStyles={{ color: white }}
    onPressButton={() => {
      close()
      kvStorage.set(RECURRENCE_TIMES_GUIDE_MODAL, true)
    }}
  >
    <View style={styles.guide}>
      <Image
        source={commonImages.recurrenceTimesGuideImage}
        contentFit="contain"
        style={styles.picture}
      />
      <Headline3 color={gray90} textAlign="center">
        {t('RECURRENCE_TIMES_GUIDE_MODAL_TITLE')}
      </Headline3>
      <Paragraph2 color={gray80} textAlign="center">
        {t('RECURRENCE_TIMES_GUIDE_MODAL_BODY')}
      </Paragraph2>
    </View>
  </SimpleButtonModal>
)

/** After the first routine that is done a number of times a week; false once it has been read. */
export function guideThroughSkips(): boolean {
  if (kvStorage.getBoolean(RECURRENCE_TIMES_GUIDE_MODAL)) return false
  showDialog('RecurrenceTimesGuideModal', close => <RecurrenceTimesGuideModal close={close} />)
  return true
}

const styles = StyleSheet.create({
  help: { alignItems: 'center', gap: 12, paddingTop: 48, paddingBottom: 24, paddingHorizontal: 20 },
  toggle: { width: 238, height: 64 },
  paragraph: { alignSelf: 'stretch' },
  close: { position: 'absolute', top: 8, right: 8 },
  guide: { alignItems: 'center', gap: 8 },
  picture: { width: 240, height: 139 },
})
