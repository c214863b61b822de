import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { SampleRow } from '#/features/routine-editing/sample-row'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray5, gray80, gray90, white } from '#/ui/colors'
import { Screenshot } from '#/ui/screenshot'
import { Headline3, Paragraph1 } from '#/ui/typography'
import { useAddTracker } from './open-tracker'
import { PreviewPage } from './preview-page'

const samples = [
  { number: 1, icon: '⏰', time: '08:30' },
  { number: 2, icon: '🍋', time: '13:32' },
  { number: 3, icon: '💪', time: '18:45' },
  { number: 4, icon: '🕧', time: '17:46' },
  { number: 5, icon: '📝', time: '21:48' },
] as const

const SampleTable = () =>
  samples.map(({ number, icon, time }, index) => (
    <SampleRow
      key={number}
      isHighlightBorder
      isFirstRow={index === 0}
      isLastRow={index === samples.length - 1}
      occasion={t(`TIME_STAMP_TRACK_PREVIEW_TABLE_DATA_OCCASION_${number}`)}
      title={t(`TIME_STAMP_TRACK_PREVIEW_TABLE_DATA_TITLE_${number}`)}
      icon={icon}
      memo={time}
      color={white}
    />
  ))

export default function TimeStampTrackPreviewScreen({
  route,
}: ScreenProps<RouteName.TimeStampTrackPreview>) {
  const addTracker = useAddTracker()
  return (
    <PreviewPage onAdd={() => addTracker(RoutineVariant.TimeStamp, route.params)}>
      <View style={styles.contents}>
        <Headline3 role="heading" color={gray90}>
          {t('TIME_STAMP_TRACK_PREVIEW_DESCRIPTION_TITLE')}
        </Headline3>
        <Paragraph1 color={gray80}>{t('TIME_STAMP_TRACK_PREVIEW_DESCRIPTION_BODY')}</Paragraph1>
        <View style={styles.block}>
          <Screenshot
            source={resourceRef.current.timeStampTrackPreviewWeekView}
            style={styles.picture}
          />
        </View>
        <Headline3 role="heading" color={gray90} style={styles.second}>
          {t('TIME_STAMP_TRACK_PREVIEW_RECOMMEND_TITLE')}
        </Headline3>
        <View style={styles.block}>
          <SampleTable />
        </View>
      </View>
    </PreviewPage>
  )
}

const styles = StyleSheet.create({
  contents: { gap: 12, paddingHorizontal: 20 },
  block: { padding: 16, borderRadius: 12, backgroundColor: gray5 },
  picture: {
    width: '100%',
    maxWidth: 480,
    aspectRatio: 1 / 0.57,
    alignSelf: 'center',
  },
  second: { marginTop: 28 },
})
