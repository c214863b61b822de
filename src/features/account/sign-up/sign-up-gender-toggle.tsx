/*
 * Draws the genders as a radio group in one bordered bar; a press reports the value, and the
 * highlight moves when the caller passes it back as `gender`.
 */
import { StyleSheet, View } from 'react-native'
import { Gender } from '#/domain/enums'
import { type TranslationKey, t } from '#/localization/translation'
import { gray10, gray60, LIGHT_COLORS, routineGreen60 } from '#/ui/colors'
import { Body15Regular, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

/**
 * The order here is the order on screen. The segments share the width equally, so another entry
 * makes them all narrower.
 */
const choices: [Gender, TranslationKey][] = [
  [Gender.Female, 'STRINGS_STRINGS_GENDER_FEMALE'],
  [Gender.Male, 'STRINGS_STRINGS_GENDER_MALE'],
  [Gender.Others, 'STRINGS_STRINGS_GENDER_OTHER'],
]

interface SignUpGenderToggleProps {
  gender: Gender
  onPressGenderToggle(gender: Gender): void
}

export const SignUpGenderToggle = ({ gender, onPressGenderToggle }: SignUpGenderToggleProps) => (
  <View
    role="radiogroup"
    aria-label={t('STRINGS_STRINGS_SIGN_UP_LABEL_GENDER')}
    style={styles.toggle}
  >
    {choices.map(([value, label], index) => {
      // With `Gender.Male` chosen, the second segment gets the green background and bold white
      // text. It also has the dividing line on its left, which the first segment, at index 0, goes
      // without.
      const isChosen = value === gender
      return (
        <Touchable
          key={value}
          role="radio"
          aria-checked={isChosen}
          onPress={() => onPressGenderToggle(value)}
          style={[styles.choice, index > 0 && styles.joined, isChosen && styles.chosen]}
        >
          <Body15Regular
            color={isChosen ? LIGHT_COLORS.white : gray60}
            fontWeight={isChosen ? FontWeight.bold : FontWeight.regular}
          >
            {t(label)}
          </Body15Regular>
        </Touchable>
      )
    })}
  </View>
)

/**
 * `overflow: 'hidden'` trims the chosen background to the rounded corners. It would also cut off
 * an outline drawn outside a segment, hence the negative `outlineOffset`.
 */
const styles = StyleSheet.create({
  toggle: {
    flexDirection: 'row',
    marginTop: 4,
    marginBottom: 24,
    borderWidth: 1,
    borderRadius: 5,
    borderColor: gray10,
    overflow: 'hidden',
  },
  choice: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    outlineOffset: -3,
  },
  joined: { borderLeftWidth: 1, borderLeftColor: gray10 },
  chosen: { backgroundColor: routineGreen60 },
})
