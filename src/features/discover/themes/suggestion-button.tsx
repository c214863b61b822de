import { StyleSheet, View } from 'react-native'
import { OnboardingBadge } from '#/assets/constants'
import { t } from '#/localization/translation'
import { gray80, lightYellow40, routineGreen70, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline7, Paragraph1 } from '#/ui/typography'
import { pill } from './pill'

const badges = {
  [OnboardingBadge.Popular]: {
    text: 'ASSETS_COMMON_ONBOARDING_ROUTINE_LIST_BADGE_POPULAR',
    color: lightYellow40,
  },
  [OnboardingBadge.Recommend]: {
    text: 'ASSETS_COMMON_ONBOARDING_ROUTINE_LIST_BADGE_RECOMMEND',
    color: routineGreen70,
  },
} as const

interface SuggestionButtonProps {
  title: string
  badge?: OnboardingBadge
  isChosen: boolean
  activeBackgroundColor: string
  onPress(): void
}

export const SuggestionButton = ({
  title,
  badge,
  isChosen,
  activeBackgroundColor,
  onPress,
}: SuggestionButtonProps) => (
  <Touchable
    aria-pressed={isChosen || undefined}
    onPress={onPress}
    style={[pill, { backgroundColor: isChosen ? activeBackgroundColor : white }]}
  >
    <Paragraph1 color={gray80} fontWeight={isChosen ? '700' : '400'} textAlign="center">
      {title}
    </Paragraph1>
    {badge && (
      <View style={styles.badge}>
        <Headline7 color={badges[badge].color}>{t(badges[badge].text)}</Headline7>
      </View>
    )}
  </Touchable>
)

const styles = StyleSheet.create({
  badge: { position: 'absolute', top: -10, left: -5, transform: [{ rotate: '-30deg' }] },
})
