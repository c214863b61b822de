/*
 * Explains the two strengths of colour with a full square for success beside a faded one for rest.
 * Both samples share one square style and differ only in opacity. The faded one uses the shared
 * rest constant, so the guide follows when that value changes. Visibility belongs to the caller,
 * which the modal and its close button notify through the same callback.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { gray5, gray20, gray80, gray100, opacityGray30, ownColors } from '#/ui/colors'
import { DialogCloseButton, SimpleModal } from '#/ui/modals'
import { Body15Regular, Title17Bold } from '#/ui/text-presets'
import { getRoutineColor, REST_OPACITY } from './colors'

/**
 * The opacity applies to the square alone, so the label under it stays fully legible.
 */
const Sample = ({ label, opacity }: { label: string; opacity: number }) => (
  <View style={styles.sample}>
    <View style={[styles.square, { opacity }]} />
    <Body15Regular color={gray80}>{label}</Body15Regular>
  </View>
)

export const StatisticsPanelGuideModal = ({ onRequestClose }: { onRequestClose(): void }) => (
  <SimpleModal maxWidth={280} overlayColor={opacityGray30} onRequestClose={onRequestClose}>
    <Title17Bold color={gray100} textAlign="center">
      {t('STATISTICS_PANEL_GUIDE_MODAL_TITLE')}
    </Title17Bold>
    <View style={styles.samples}>
      <Sample label={t('STATISTICS_PANEL_GUIDE_MODAL_SUCCESS')} opacity={1} />
      <View style={styles.line} />
      <Sample label={t('STATISTICS_PANEL_GUIDE_MODAL_REST')} opacity={REST_OPACITY} />
    </View>
    <Body15Regular color={gray80} textAlign="center">
      {t('STATISTICS_PANEL_GUIDE_MODAL_DESCRIPTION')}
    </Body15Regular>
    <DialogCloseButton onPress={onRequestClose} />
  </SimpleModal>
)

/**
 * The first routine colour serves both squares, since the guide is about opacity and not about
 * which routine is meant.
 */
const styles = StyleSheet.create({
  samples: {
    flexDirection: 'row',
    alignItems: 'center',
    marginVertical: 16,
    paddingVertical: 16,
    borderRadius: 12,
    backgroundColor: gray5,
  },
  sample: { flex: 1, alignItems: 'center', gap: 6 },
  square: {
    ...ownColors,
    width: 20,
    height: 20,
    borderRadius: 4,
    backgroundColor: getRoutineColor(0),
  },
  line: { width: 1, height: 24, backgroundColor: gray20 },
})
