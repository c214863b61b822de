/*
 * Lays a practice row over the measured real row, with only its title visible, and ends as soon as
 * that title or the hand above it is pressed. The menu itself is not opened here: `onDone` lets
 * the parent switch to the next step.
 */
import { StyleSheet, View } from 'react-native'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector } from '#/store/hooks'
import { TUTORIAL_DIALOGUE_DATA, TutorialStep, type TutorialUserType } from './dialogues'
import { TutorialPelkoPopup } from './pelko-popup'
import { TutorialHomeTableRow, useRowTop } from './row'
import { useSampleRow } from './use-sample-row'

interface RoutineEditTutorialProps {
  userType: TutorialUserType
  onDone(): void
}

/** Asks for a tap on the routine's title, which opens its menu. */
export function RoutineEditTutorial({ userType, onDone }: RoutineEditTutorialProps) {
  // These are the measures of the title cell. Until they exist, `useRowTop` puts the lesson in the
  // middle of the window.
  const place = useAppSelector(({ onboarding }) => onboarding.routineEditTutorialMeasures)
  const top = useRowTop(place)
  const sample = useSampleRow()

  // Passed to both the title cell and the hand, so either one finishes the lesson.
  function onPress(): void {
    trackEvent({ eventName: EventNames.press_edit_tutorial_5th_record_routine, data: { userType } })
    onDone()
  }

  return (
    <View style={[styles.lesson, { top }]}>
      <TutorialHomeTableRow
        info={sample}
        place={place}
        showsTitleOnly
        target={{ cell: 'title', pointer: 'liner', onPress }}
      />
      <TutorialPelkoPopup
        dialogueKey={TUTORIAL_DIALOGUE_DATA[TutorialStep.RoutineEdit][userType][0]}
        triangleAlign="center"
        style={styles.bubble}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  lesson: { position: 'absolute', left: 0, right: 0 },
  bubble: { marginTop: 16 },
})
