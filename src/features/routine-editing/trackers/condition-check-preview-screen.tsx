/*
 * Introduces the mood tracker with a screenshot and a bulleted list, and opens the routine form
 * when the user adds it. The language atom picks the screenshot, so the picture follows a change
 * of language.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { getChangeResource } from '#/assets/resources'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray5, gray90 } from '#/ui/colors'
import { RichText } from '#/ui/rich-text'
import { Screenshot } from '#/ui/screenshot'
import { Paragraph1 } from '#/ui/typography'
import { useAddTracker } from './open-tracker'
import { PreviewPage } from './preview-page'

/**
 * Shown in this order, one bullet each. The literal types let t check every key.
 */
const CONDITION_CHECK_PREVIEW_ONBOARDING = [
  'CONSTANTS_TRACK_ROUTINES_CONDITION_CHECK_ONBOARDING_1',
  'CONSTANTS_TRACK_ROUTINES_CONDITION_CHECK_ONBOARDING_2',
  'CONSTANTS_TRACK_ROUTINES_CONDITION_CHECK_ONBOARDING_3',
  'CONSTANTS_TRACK_ROUTINES_CONDITION_CHECK_ONBOARDING_4',
] as const

export default function ConditionCheckPreViewScreen({
  route,
}: ScreenProps<RouteName.ConditionCheckPreView>) {
  // The parameters may hold only some of the settings, such as title and icon, because addTracker
  // accepts a partial set and leaves the rest to the default template.
  const addTracker = useAddTracker()
  const { conditionCheckPreviewImage } = getChangeResource(useAtomValue(languageAtom))
  return (
    <PreviewPage onAdd={() => addTracker(RoutineVariant.Emotion, route.params)}>
      <View style={styles.band}>
        <Screenshot source={conditionCheckPreviewImage} style={styles.picture} />
      </View>
      <View style={styles.lines}>
        {CONDITION_CHECK_PREVIEW_ONBOARDING.map(key => (
          <View key={key} style={styles.line}>
            <Paragraph1 color={gray90}>•</Paragraph1>
            <Paragraph1 color={gray90} style={styles.text}>
              <RichText text={t(key)} />
            </Paragraph1>
          </View>
        ))}
      </View>
    </PreviewPage>
  )
}

/**
 * The ratio reserves the picture's height from its width: in a band 400 wide it is 280 wide and
 * 280 * 381 / 266 = 401 high. The text's flex makes long lines wrap beside the bullet, not under
 * it.
 */
const styles = StyleSheet.create({
  band: { alignItems: 'center', marginTop: -40, paddingVertical: 24, backgroundColor: gray5 },
  picture: { width: '70%', aspectRatio: 266 / 381 },
  lines: { gap: 12, padding: 20 },
  line: { flexDirection: 'row', gap: 8 },
  text: { flex: 1 },
})
