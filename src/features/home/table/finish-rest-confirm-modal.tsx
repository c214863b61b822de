import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { dismissOwn, showDialog } from '#/services/modality'
import { ContainButton } from '#/ui/buttons'
import { gray10, gray50, gray90, LIGHT_COLORS, opacityGray20 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { SimpleModal } from '#/ui/modals'
import { Headline3, Headline4, Paragraph1 } from '#/ui/typography'

const ENTRY_KEY = 'HomeTablePanelFinishRestConfirmModal'
const close = () => dismissOwn(ENTRY_KEY)

const answer = (CTA: string, then?: () => void) => () => {
  close()
  then?.()
  trackEvent({ eventName: EventNames.press_user_rest_finish_modal, data: { CTA } })
}

const FinishRestConfirmModal = ({ onFinishUserRest }: { onFinishUserRest(): void }) => (
  <SimpleModal overlayColor={opacityGray20} onRequestClose={close}>
    <View style={styles.content}>
      <Image
        source={resourceRef.current.pelkoDefaultModalIcon2x}
        contentFit="contain"
        style={styles.mascot}
      />
      <Headline3 color={gray90} textAlign="center">
        {t('HOME_TABLE_PANEL_FINISH_REST_CONFIRM_MODAL_TITLE')}
      </Headline3>
      <Paragraph1 color={gray90} textAlign="center" style={styles.text}>
        {t('HOME_TABLE_PANEL_FINISH_REST_CONFIRM_MODAL_CONTENT')}
      </Paragraph1>
      <ContainButton
        fill
        background={LIGHT_COLORS.routineGreen40}
        onPress={answer('응, 시작할래', onFinishUserRest)}
        style={styles.button}
      >
        <Headline4 color={LIGHT_COLORS.oliveGreen100}>
          {t('HOME_TABLE_PANEL_FINISH_REST_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL')}
        </Headline4>
      </ContainButton>
      <ContainButton
        fill
        background={gray10}
        onPress={answer('아니, 좀 더 쉴래')}
        style={styles.button}
      >
        <Headline4 color={gray50}>
          {t('HOME_TABLE_PANEL_FINISH_REST_CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL')}
        </Headline4>
      </ContainButton>
    </View>
  </SimpleModal>
)

export const confirmFinishRest = (onFinishUserRest: () => void): void =>
  showDialog(ENTRY_KEY, () => <FinishRestConfirmModal onFinishUserRest={onFinishUserRest} />)

const styles = StyleSheet.create({
  content: { alignItems: 'center' },
  mascot: { width: 100, height: 120 },
  text: { marginTop: 8, marginBottom: 8 },
  button: { marginTop: 8 },
})
