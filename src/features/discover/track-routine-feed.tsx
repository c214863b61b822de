import { ScrollView, StyleSheet, View } from 'react-native'
import {
  EASTER_EGG_TRACK_ROUTINES,
  TRACK_ROUTINE_ONBOARDING,
  TRACK_ROUTINES,
} from '#/features/routine-editing/trackers/catalogue'
import { useOpenTracker } from '#/features/routine-editing/trackers/open-tracker'
import { t, translate } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray10, gray40, gray70, white } from '#/ui/colors'
import { PlusIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Paragraph1, Paragraph2 } from '#/ui/typography'

/** Lists the habits that record a value. A press opens their form. */
export function TrackRoutineFeed() {
  const openTracker = useOpenTracker()
  const hasVocabulary = useAppSelector(({ extra }) => extra.vocaTrackRoutineEasterEggEnable)
  const trackers = hasVocabulary ? EASTER_EGG_TRACK_ROUTINES : TRACK_ROUTINES
  return (
    <View style={styles.page}>
      <View style={styles.panel}>
        {TRACK_ROUTINE_ONBOARDING.map(({ emoji, description }) => (
          <View key={emoji} style={styles.explanation}>
            <Paragraph2>{emoji}</Paragraph2>
            <Paragraph2 color={gray70} style={styles.text}>
              {t(description)}
            </Paragraph2>
          </View>
        ))}
      </View>
      <ScrollView contentContainerStyle={styles.list}>
        {trackers.map(tracker => (
          <Touchable
            key={tracker.variant}
            onPress={() => openTracker(tracker)}
            style={styles.tracker}
          >
            <Paragraph1 color={gray70} style={styles.text}>
              {translate(tracker.buttonLabel)}
            </Paragraph1>
            <PlusIcon width={17} height={17} fillColor={gray40} />
          </Touchable>
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  panel: { gap: 8, padding: 20, backgroundColor: gray5 },
  explanation: { flexDirection: 'row', gap: 15 },
  text: { flex: 1 },
  list: { width: '100%', maxWidth: 600, alignSelf: 'center', gap: 20, padding: 40 },
  tracker: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 15,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 100,
    borderColor: gray10,
    backgroundColor: white,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.15)',
  },
})
