/*
 * Takes people through ticking, unticking and holding a record cell, all on a sample row whose
 * changes are never saved. `lesson` is the only state: it selects the dialogue, the status shown
 * in the row, the hand's motion and the gesture that counts. Taps advance it twice, then a hold
 * reveals the record options. From there current users are moved on by a timer with confetti,
 * while new users read one more bubble and tap to continue.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'
import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { Rise } from '#/features/onboarding/steps/rise'
import { languageAtom } from '#/localization/atoms'
import { impactLight } from '#/platform/haptics'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector } from '#/store/hooks'
import { confettiRef } from '#/ui/celebration'
import { Pressable } from '#/ui/pressable'
import { BasicRoutineRecordOptionToggle } from '#/ui/record-options'
import { TUTORIAL_DIALOGUE_DATA, TutorialStep, TutorialUserType } from './dialogues'
import { TutorialPelkoPopup } from './pelko-popup'
import { Exhibit, TutorialHomeTableRow, useRowTop } from './row'
import { useSampleRow } from './use-sample-row'

/**
 * The order matters: `press` moves on by adding 1, and the value is also the index of the dialogue
 * text.
 */
enum Lesson {
  Record,
  TakeBack,
  Hold,
  Options,
}

const LOOK_AT_OPTIONS = 1_200

const nothing = () => {}

/** In browsers, key presses have a click count of 0. They cannot be long presses. */
const isByKeyboard = ({ nativeEvent }: GestureResponderEvent): boolean =>
  'detail' in nativeEvent && nativeEvent.detail === 0

/**
 * The real options control, for viewing only. Exhibit blocks touches, and the empty handlers just
 * fill its props.
 */
const TutorialItemOptionToggle = () => (
  <View style={styles.options}>
    <Exhibit>
      <BasicRoutineRecordOptionToggle
        status={HomeTableItemStatus.empty}
        isRecurrenceTimesRoutine={false}
        language={useAtomValue(languageAtom)}
        onPressLongMemo={nothing}
        onPressShortMemo={nothing}
        onPressRest={nothing}
        onPressSkip={nothing}
      />
    </Exhibit>
  </View>
)

interface RoutineSuccessTutorialProps {
  userType: TutorialUserType
  onDone(): void
}

/** Teaches people to tap a record cell, tap it again, and hold it. */
export function RoutineSuccessTutorial({ userType, onDone }: RoutineSuccessTutorialProps) {
  const place = useAppSelector(({ onboarding }) => onboarding.routineSuccessTutorialMeasures)
  const top = useRowTop(place)
  const sample = useSampleRow()
  const [lesson, setLesson] = useState(Lesson.Record)
  const isNew = userType === TutorialUserType.New
  const showsOptions = lesson === Lesson.Options
  // Current users never see the text for `Options`, as their bubble disappears at that point.
  const dialogueKey = TUTORIAL_DIALOGUE_DATA[TutorialStep.RoutineRecordSuccess][lesson]

  // Reached by a long press on the cell or the hand, by a context menu on the cell in browsers,
  // and by a key press through `press`.
  function hold(): void {
    if (lesson !== Lesson.Hold) return
    trackEvent({ eventName: EventNames.press_tutorial_5th_long_press_button })
    setLesson(Lesson.Options)
    // New users continue with `goOn`, so no timer may start for them. Otherwise `onDone` could be
    // called twice.
    if (isNew) return
    confettiRef.current?.start()
    setTimeout(onDone, LOOK_AT_OPTIONS)
  }

  function press(event: GestureResponderEvent): void {
    // A short tap is not enough here and changes nothing, not even the haptics. A key press is
    // accepted in place of a hold, since keyboard users could not get past this lesson otherwise.
    if (lesson === Lesson.Hold) {
      if (isByKeyboard(event)) hold()
      return
    }
    impactLight()
    // Record becomes TakeBack, which shows the row as a success, and TakeBack becomes Hold, which
    // shows it empty again.
    setLesson(lesson + 1)
    // `lesson` keeps its old value within this call, so the event names the lesson that was just
    // finished.
    trackEvent({
      eventName:
        lesson === Lesson.Record
          ? EventNames.press_tutorial_5th_record_success
          : EventNames.press_tutorial_5th_remove_button,
    })
  }

  // Called by the bubble and by the area behind the lesson, so new users can tap almost anywhere
  // to continue.
  function goOn(): void {
    trackEvent({ eventName: EventNames.press_edit_tutorial_5th_new_user_button })
    onDone()
  }

  // The full-size Pressable comes first and so lies beneath the lesson, whose `box-none` lets
  // touches beside its content through. It is hidden from screen readers because the bubble is
  // already a button with the same action.
  return (
    <>
      {showsOptions && isNew && (
        <Pressable aria-hidden tabIndex={-1} onPress={goOn} style={StyleSheet.absoluteFill} />
      )}
      <Rise distance={0} fade={600} style={[styles.lesson, { top }]}>
        <TutorialHomeTableRow
          info={
            lesson === Lesson.TakeBack
              ? sample.copyWith({ status: HomeTableItemStatus.success })
              : sample
          }
          place={place}
          isDimmed={showsOptions && isNew}
          target={
            showsOptions
              ? undefined
              : {
                  cell: 'record',
                  pointer: lesson === Lesson.Hold ? 'spring' : 'liner',
                  onPress: press,
                  // Before the lesson asks for a long press, a slow tap still counts as a tap.
                  onLongPress: lesson === Lesson.Hold ? hold : undefined,
                }
          }
        />
        {showsOptions && <TutorialItemOptionToggle />}
        {!showsOptions && (
          <TutorialPelkoPopup
            dialogueKey={dialogueKey}
            triangleAlign="flex-end"
            style={styles.belowRow}
          />
        )}
        {showsOptions && isNew && (
          <TutorialPelkoPopup
            dialogueKey={dialogueKey}
            delay={1_000}
            onPressNextButton={goOn}
            style={styles.belowOptions}
          />
        )}
      </Rise>
    </>
  )
}

const styles = StyleSheet.create({
  lesson: { position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none' },
  options: { position: 'absolute', top: 28, right: 68, zIndex: 1 },
  belowRow: { marginTop: 4 },
  belowOptions: { marginTop: 43 },
})
