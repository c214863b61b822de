/*
 * Walks through the stored template rows one at a time, placing a practice row over each measured
 * real row and waiting for a tap on its record cell. A tap marks the row as done at once through
 * `ticked`, saves it to the store, and after a pause advances `passed`, which selects the next
 * row. When `passed` reaches the number of rows, the last row stays on screen with confetti and a
 * closing bubble, whose button ends the lesson through `onDone`.
 */
import { useAtomValue } from 'jotai'
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import confetti from '#/assets/resources/animations/confetti.json'
import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { wait } from '#/domain/wait'
import { Rise } from '#/features/onboarding/steps/rise'
import { impactLight } from '#/platform/haptics'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { homeTableInfoSuccess } from '#/store/slices/home'
import type { AnimationPlayer } from '#/ui/animation'
import { OneShotAnimation } from '#/ui/animation/one-shot-animation'
import { confettiRef } from '#/ui/celebration'
import { windowHeightAtom } from '#/ui/window-size'
import { TutorialPelkoPopup } from './pelko-popup'
import { TutorialHomeTableRow, useRowTop } from './row'

const LOOK_AT_SUCCESS = 800

/** Has people tick their first routines. Unlike in the other lessons, these ticks are saved. */
export function FirstSuccessRoutineTutorial({ onDone }: { onDone(): void }) {
  const { dispatch, getState } = useAppStore()
  // Read once at mount, so that the saves made during the lesson cannot change the list or its
  // length halfway through.
  const [rows] = useState(() => getState().onboarding.routineSuccessTutorialRoutineRecordTemplate)
  const [ticked, setTicked] = useState(0)
  /** Follows `ticked` after the success has been visible for a moment. */
  const [passed, setPassed] = useState(0)
  const starBurst = useRef<AnimationPlayer>(null)
  const paper = useRef<AnimationPlayer>(null)

  // The cap keeps the last row in place once all are passed: with 3 rows, `passed` goes 0, 1, 2, 3
  // and `position` goes 0, 1, 2, 2. The list must not be empty, or the next line would read a row
  // at -1; HowToUseTutorial checks this before it opens the lesson.
  const position = Math.min(passed, rows.length - 1)
  const { info, index } = rows[position]
  // The same object is shown in the practice row and dispatched, so the two agree.
  const done = info.copyWith({ status: HomeTableItemStatus.success })
  // True during the pause after a tap, while `ticked` is one ahead of `passed`, and again at the
  // very end.
  const isTicked = ticked > position
  // With a single row, `passed` goes from 0 straight to over. The bubble's key then changes, which
  // remounts it and replays its delay with the new text.
  const isOver = passed === rows.length
  const place = useAppSelector(({ onboarding }) => onboarding.routineSuccessMeasures[index])
  const top = useRowTop(place)
  const isLowerHalf = top > useAtomValue(windowHeightAtom) / 2

  async function tick(): Promise<void> {
    // Ignores further taps while the success is on view, so that a row is saved and counted once.
    if (isTicked) return
    impactLight()
    starBurst.current?.play()
    setTicked(position + 1)
    dispatch(homeTableInfoSuccess({ nextInfo: done }))
    if (position === 0) trackEvent({ eventName: EventNames.press_first_item_success_tutorial })
    await wait(LOOK_AT_SUCCESS)
    // `position` is still the value from the render in which the tap happened, so this passes
    // exactly the row that was tapped.
    setPassed(position + 1)
    if (position + 1 < rows.length) return
    confettiRef.current?.start()
    paper.current?.play()
  }

  function finish(): void {
    onDone()
    trackEvent({ eventName: EventNames.finish_first_success_tutorial })
  }

  return (
    <>
      <Rise distance={0} fade={600} style={[styles.lesson, { top }]}>
        <TutorialHomeTableRow
          info={isTicked ? done : info}
          place={place}
          starBurstLottieRef={starBurst}
          target={{
            cell: 'record',
            hasRings: !isTicked,
            pointer: ticked === 0 ? 'liner' : undefined,
            onPress: tick,
          }}
        />
        {(passed === 0 || isOver) && (
          <View style={isLowerHalf ? styles.above : styles.below}>
            <TutorialPelkoPopup
              key={passed}
              dialogueKey={`FIRST_SUCCESS_ROUTINE_TUTORIAL_STEP${isOver ? 2 : 1}`}
              delay={1_000}
              triangleAlign={isOver ? undefined : 'flex-end'}
              triangleDirection={isLowerHalf ? 'down' : 'up'}
              onPressNextButton={isOver ? finish : undefined}
            />
          </View>
        )}
      </Rise>
      <View style={styles.paper}>
        <OneShotAnimation
          ref={paper}
          source={confetti}
          fit="cover"
          style={StyleSheet.absoluteFill}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  lesson: { position: 'absolute', left: 0, right: 0 },
  paper: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  above: { position: 'absolute', right: 0, bottom: 62 },
  below: { marginTop: 12 },
})
