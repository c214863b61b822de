/*
 * Draws controls that show whether a choice is taken: a bare check mark, two kinds of radio button
 * and a checkbox. None of them keeps state. The caller passes `checked` and changes it in
 * `onPress`, so a press alone does not move the mark. Nothing here ties radio buttons into a group
 * either; unchecking the others is up to the caller.
 */
import { StyleSheet, View } from 'react-native'
import {
  gray10,
  gray20,
  gray60,
  gray80,
  gray90,
  gray100,
  LIGHT_COLORS,
  ownColors,
  routineGreen5,
  routineGreen50,
  routineGreen60,
  white,
} from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { RoundCheckFillIcon, RoundCheckIcon } from '#/ui/icons'
import { Body16Medium, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph1 } from '#/ui/typography'

interface ChoiceProps {
  /**
   * Without a title just the mark is drawn. The components test `!!title`, because an empty string
   * would otherwise be rendered as it is, and React Native does not accept strings outside a text
   * component.
   */
  title?: string
  checked: boolean
  onPress?(): void
  disabled?: boolean
}

/** Only the check mark, for callers with a pressable of their own. */
export const RoundCheck = ({ checked, size = 24 }: { checked: boolean; size?: number }) =>
  checked ? (
    <RoundCheckFillIcon width={size} height={size} fillColor={routineGreen50} />
  ) : (
    <RoundCheckIcon width={size} height={size} fillColor={gray20} />
  )

/** Circle and title are one button, so that a screen reader announces one choice, not two. */
export const RadioButton = ({ title, checked, onPress, disabled }: ChoiceProps) => (
  <Touchable
    role="radio"
    aria-checked={checked}
    activeOpacity={1}
    disabled={disabled}
    onPress={onPress}
    style={styles.row}
  >
    <View style={[styles.radio, checked && styles.radioChecked]}>
      {checked && <Dot size={8} color={LIGHT_COLORS.white} />}
    </View>
    {!!title && (
      <Paragraph1 color={gray80} style={styles.radioTitle}>
        {title}
      </Paragraph1>
    )}
  </Touchable>
)

/**
 * The description lies inside the title's condition, so it is shown only together with a title.
 * Both texts can shrink, which makes long ones wrap beside the mark instead of pushing past the
 * edge.
 */
export const CheckBoxButton = ({
  title,
  description,
  checked,
  onPress,
  disabled,
}: ChoiceProps & { description?: string }) => (
  <Touchable
    role="checkbox"
    aria-checked={checked}
    activeOpacity={0.8}
    disabled={disabled}
    onPress={onPress}
    style={styles.row}
  >
    <RoundCheck checked={checked} size={28} />
    {!!title && (
      <View style={styles.checkTexts}>
        <Headline3 fontWeight="600" style={{ fontSize: 17 }}>
          {title}
        </Headline3>
        {!!description && (
          <Paragraph1 fontWeight="400" color={gray60} style={styles.description}>
            {description}
          </Paragraph1>
        )}
      </View>
    )}
  </Touchable>
)

/**
 * A radio button drawn as a bordered card, with the circle at the right. The title takes the free
 * width, and the circle's column has a fixed width of 64 and an automatic left margin, so the
 * circle stays at the right even without a title.
 */
export const GreenRadioButton = ({ title, checked, onPress, disabled }: ChoiceProps) => (
  <Touchable
    role="radio"
    aria-checked={checked}
    activeOpacity={1}
    disabled={disabled}
    onPress={onPress}
    style={[styles.option, checked && styles.optionChecked]}
  >
    {!!title && (
      <Body16Medium
        color={checked ? gray100 : gray90}
        fontWeight={checked ? FontWeight.bold : FontWeight.medium}
        style={styles.optionTitle}
      >
        {title}
      </Body16Medium>
    )}
    <View style={styles.optionEnd}>
      <View style={[styles.optionCircle, checked && { borderColor: routineGreen60 }]}>
        {checked && <Dot size={12} color={routineGreen60} />}
      </View>
    </View>
  </Touchable>
)

/**
 * Some numbers belong together. A circle's radius is half its size: 11 for 22, and 12 for 24. In
 * an option, border and padding must add up to the same sum in both states: 1 + 21 and 2 + 20
 * vertically, 1 + 17 and 2 + 16 on the left. The checked styles are applied after the base ones
 * and replace just what differs.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  radio: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 11,
    borderColor: gray20,
  },
  radioChecked: {
    ...ownColors,
    borderColor: routineGreen50,
    backgroundColor: routineGreen50,
  },
  radioTitle: { flexShrink: 1, padding: 8 },
  checkTexts: { flexShrink: 1, marginLeft: 12 },
  description: { fontSize: 14, marginVertical: 4 },
  option: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    // The thicker border of a checked option must not move the title.
    paddingVertical: 21,
    paddingLeft: 17,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
    backgroundColor: white,
  },
  optionChecked: {
    paddingVertical: 20,
    paddingLeft: 16,
    borderWidth: 2,
    borderColor: routineGreen60,
    backgroundColor: routineGreen5,
  },
  optionTitle: { flex: 1 },
  optionEnd: { width: 64, marginLeft: 'auto', alignItems: 'flex-end', paddingRight: 20 },
  optionCircle: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
  },
})
