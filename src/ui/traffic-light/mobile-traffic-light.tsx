/*
 * Draws a row of days as tabs, each with a weekday, a coloured circle around the day's number and
 * a dot if the day has content. The strip keeps no state: its parent passes the selected index and
 * gets back the index of a pressed button. The button whose date is today shows a pie of the
 * progress so far, and the others show a plain disc. Colours and spoken names come from
 * `./status`.
 */
import { Platform, StyleSheet, View, type ViewProps } from 'react-native'
import { formatDateId } from '#/domain/dates'
import type { TrafficLightButton } from '#/store/slices/traffic-light'
import {
  gray10,
  gray50,
  gray60,
  isLightTheme,
  LIGHT_COLORS,
  ownColors,
  routineGreen60,
  white,
} from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { Detail13SemiBold, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Paragraph3, type TypographyWeight } from '#/ui/typography'
import { Pie } from './pie'
import { getColors, getLightName } from './status'

/**
 * The circle, the pie and the button all derive from this: the circle's corner radius is 34 / 2 =
 * 17, and the button is 34 + 12 = 46 wide.
 */
const DIAMETER = 34
/** Even a day on which nothing is done yet shows some of its light's colour. */
const LEAST_SHARE = 0.1
/** Without a space, browsers read the button's text as "Mon21", which does not match its name. */
const WORD_GAP = Platform.OS === 'web' ? ' ' : ''

interface LightProps extends ViewProps {
  backgroundColor: string
  dayDisplay: string
  fontWeight?: TypographyWeight
}

/**
 * `getColors` returns `gray10` for a status without a colour of its own, and the number then turns
 * grey to stand out. This compares colour values, so both places must keep using the same
 * `gray10`.
 */
const Light = ({ backgroundColor, dayDisplay, fontWeight, style, ...rest }: LightProps) => (
  <View {...rest} style={[styles.circle, { backgroundColor }, style]}>
    <Paragraph3 color={backgroundColor === gray10 ? gray50 : white} fontWeight={fontWeight}>
      {dayDisplay}
    </Paragraph3>
  </View>
)

/** Today's light fills up like a pie chart until the day turns green. */
function TodayLight({ button, isSelected }: { button: TrafficLightButton; isSelected: boolean }) {
  const { dayRatio, greenLightSuccessRatio, light, dayDisplay } = button
  // Measures progress towards green: a ratio of 0.4 with a goal of 0.8 fills half of the pie.
  // Beyond the goal the share exceeds 1, which `Pie` draws as a full disc.
  const share = dayRatio > 0 ? dayRatio / greenLightSuccessRatio : LEAST_SHARE
  // The pie comes first, so that the number is drawn over it. In the light theme the number stays
  // dark while some of the grey rest shows, and turns white once the share reaches 1.
  return (
    <View style={styles.circle}>
      <View style={StyleSheet.absoluteFill}>
        <Pie size={DIAMETER} share={share} color={getColors(light).background} restColor={gray10} />
      </View>
      <Detail13SemiBold
        color={isLightTheme && share < 1 ? LIGHT_COLORS.gray90 : LIGHT_COLORS.white}
        fontWeight={isSelected ? FontWeight.bold : FontWeight.medium}
        style={!isLightTheme && styles.outlined}
      >
        {dayDisplay}
      </Detail13SemiBold>
    </View>
  )
}

const selectedLabelColor = isLightTheme ? LIGHT_COLORS.white : LIGHT_COLORS.gray10

interface DateButtonProps {
  button: TrafficLightButton
  isSelected: boolean
  isToday: boolean
  onPress(): void
}

function DateButton({ button, isSelected, isToday, onPress }: DateButtonProps) {
  const { dayOfWeek, dayDisplay, light, isContentEmpty } = button
  // These are weight keys for `Paragraph3`. The number in `TodayLight` takes `FontWeight` values
  // instead, so a new weight must be set in both places.
  const fontWeight = isSelected ? 'bold' : '500'
  // `getLightName` returns an empty string for a status without a name, and `trim` then removes
  // the space left at the end of the label.
  return (
    <Touchable
      role="tab"
      aria-selected={isSelected}
      aria-label={`${dayOfWeek} ${dayDisplay} ${getLightName(light)}`.trim()}
      onPress={onPress}
      style={[styles.button, isSelected && styles.selected]}
    >
      <Paragraph3
        color={isSelected ? selectedLabelColor : gray60}
        fontWeight={fontWeight}
        numberOfLines={1}
      >
        {dayOfWeek + WORD_GAP}
      </Paragraph3>
      <View>
        {isToday ? (
          <TodayLight button={button} isSelected={isSelected} />
        ) : (
          <Light
            backgroundColor={getColors(light).background}
            dayDisplay={dayDisplay}
            fontWeight={fontWeight}
          />
        )}
        {!isContentEmpty && <Dot size={6} color={routineGreen60} style={styles.diaryDot} />}
      </View>
    </Touchable>
  )
}

interface MobileTrafficLightProps {
  dateButtons: TrafficLightButton[]
  /**
   * Counts from 0 in `dateButtons`. A value outside the array, such as -1, selects no button.
   */
  selectedIndex: number
  /** For a strip that can stay on the screen past midnight. */
  today?: Date
  onDateButtonPress(index: number): void
}

/**
 * Without `today`, the date is read anew on each render, so after midnight the pie moves only once
 * something renders the strip again. `dateDisplay` must have the format of `formatDateId`, or no
 * button counts as today.
 */
export const MobileTrafficLight = ({
  dateButtons,
  selectedIndex,
  today,
  onDateButtonPress,
}: MobileTrafficLightProps) => (
  <View role="tablist" style={styles.strip}>
    {dateButtons.map((button, index) => (
      <DateButton
        key={button.key}
        button={button}
        isSelected={index === selectedIndex}
        isToday={button.dateDisplay === formatDateId(today ?? new Date())}
        onPress={() => onDateButtonPress(index)}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', justifyContent: 'space-evenly' },
  button: {
    // Shrinks on narrow phones, where there is less space beside the circles.
    width: DIAMETER + 12,
    flexShrink: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 6,
    borderRadius: 15,
    backgroundColor: white,
  },
  selected: { backgroundColor: LIGHT_COLORS.gray70 },
  circle: {
    ...ownColors,
    width: DIAMETER,
    height: DIAMETER,
    borderRadius: DIAMETER / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // The white text can lie half on yellow.
  outlined: {
    textShadowColor: LIGHT_COLORS.black,
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 2,
  },
  diaryDot: { position: 'absolute', top: 0, right: 0 },
})
