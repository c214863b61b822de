/*
 * Lays out the flame, the headline, the week and a closing line for both streak screens. A streak
 * above 0 switches all four together: without one, the flame and the number's colour are gray, the
 * week has no marks, and the closing line explains the required success ratio instead of showing
 * the given text.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO } from '#/domain/lights/traffic-light'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { gray50, gray70, gray100, routineGreen60 } from '#/ui/colors'
import { RichText } from '#/ui/rich-text'
import { Body16Regular, Heading26Bold } from '#/ui/text-presets'
import { windowHeightAtom } from '#/ui/window-size'
import { Fire } from './fire'
import { type MarkPhase, WeekRow } from './week-row'

/** In a lower window, the normal gaps would push the last line out of view. */
const LOW = 600

interface StreakViewProps {
  streak: number
  /** Shown below the week if there is a streak. */
  text: string
  /**
   * Passed on to the week row. Without it, the marks are shown at once.
   */
  phaseOf?(dayIndex: number): MarkPhase
}

/** Common to both streak screens: the fire, the number and the week. */
export function StreakView({ streak, text, phaseOf }: StreakViewProps) {
  // A missing profile, an unset ratio and a ratio of 0 all lead to the default.
  const ratio = useAppSelector(
    ({ user }) => user.profile?.greenLightSuccessRatio || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  )
  // A height of exactly 600 still gets the normal gap.
  const gap = useAtomValue(windowHeightAtom) < LOW ? 12 : 24
  const isBurning = streak > 0
  const countColor = isBurning ? routineGreen60 : gray50
  return (
    <View style={[styles.view, { gap }]}>
      <Fire isBurning={isBurning} />
      <Heading26Bold role="heading" aria-level={1} color={gray100} textAlign="center">
        <RichText
          text={
            isBurning
              ? t('GREEN_LIGHT_STREAK_ALARM_TITLE', { n: streak })
              : t('ZERO_GREEN_LIGHT_STREAK_TITLE')
          }
          tags={{ color: part => <Heading26Bold color={countColor}>{part}</Heading26Bold> }}
        />
      </Heading26Bold>
      <WeekRow hasMarks={isBurning} phaseOf={phaseOf} />
      <Body16Regular color={gray70} textAlign="center">
        {isBurning
          ? text
          : t('ZERO_GREEN_LIGHT_STREAK_CONTENT', { ratio: Math.round(100 * ratio) })}
      </Body16Regular>
    </View>
  )
}

/**
 * Stretching gives the week row a parent of full width, since its own width is 100%.
 */
const styles = StyleSheet.create({ view: { alignSelf: 'stretch', alignItems: 'center' } })
