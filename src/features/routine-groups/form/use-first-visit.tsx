/*
 * Leads the user through the group form with an introduction and coach marks that are placed on
 * measured parts of the form. The hook hands out refs that the form must attach to its views, and
 * reads the stored flags on mount to find the due steps. The steps then run one after another,
 * each prepared only after the one before has been closed. The flags are set after the last step,
 * so leaving early brings the steps back at the next visit. Unmounting cancels a pending start and
 * dismisses the dialogs.
 */
import { type ReactElement, type RefObject, useEffect, useRef, useState } from 'react'
import type { ScrollView, TextInput, View } from 'react-native'
import { useAnimatedRef } from 'react-native-reanimated'
import {
  ALREADY_SHOWN_HABIT_GROUP_ONBOARDING_MODAL,
  ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME,
} from '#/features/home/start-up/use-routine-timer-introduction'
import {
  ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM,
  isShown,
  markShown,
  TIMER_NEW_LABEL_ALREADY_SHOWN,
} from '#/features/routine-groups/flags'
import { painted } from '#/platform/schedule'
import { getWindowSize } from '#/platform/window'
import { dismissOwn, showDialog } from '#/services/modality'
import { RouteName } from '#/services/routes'
import { measure } from '#/ui/measure'
import { MembersCoachMark, TimerCoachMark, TitleCoachMark } from './coach-marks'
import { INTRODUCTION_KEY, RoutineGroupTimerOnboardingModal } from './introductions'

/**
 * Step1 points at the title and the emoji button, Step2 at the members and Step3 at the timer.
 */
export enum HabitGroupOnboardingStep {
  Intro = 'intro',
  Step1 = 'step1',
  Step2 = 'step2',
  Step3 = 'step3',
}

const { Intro, Step1, Step2, Step3 } = HabitGroupOnboardingStep

/**
 * One dialog key per step. The cleanup in useFirstVisit goes through this map, so a step's dialog
 * can only be dismissed if its key is here.
 */
const entryKeys = {
  [Intro]: INTRODUCTION_KEY,
  [Step1]: 'HabitGroupOnboardingStep1Modal',
  [Step2]: 'HabitGroupOnboardingStep2Modal',
  [Step3]: 'HabitGroupOnboardingStep3Modal',
}
/** The time until the screen's opening animation has ended. */
const SETTLED = 500
/** The height of the save bar, plus some space. */
const BOTTOM_ROOM = 120

function getDueSteps(): HabitGroupOnboardingStep[] {
  // Someone who has not finished the introduction gets all steps. Someone who has, and who saw the
  // timer introduction at home but not the one in this form, gets only Step3.
  if (!isShown(ALREADY_SHOWN_HABIT_GROUP_ONBOARDING_MODAL)) return [Intro, Step1, Step2, Step3]
  const isTimerNew =
    isShown(ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME) &&
    !isShown(ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM)
  return isTimerNew ? [Step3] : []
}

interface Targets {
  page: RefObject<ScrollView | null>
  titleInput: RefObject<TextInput | null>
  emojiButton: RefObject<View | null>
  memberBlock: RefObject<View | null>
  timerBlock: RefObject<View | null>
}

/** Scrolls to a block that is below the fold on a small screen. */
async function reveal(page: ScrollView | null, block: View) {
  // On an unscrolled page, a block with top 700 and height 150 in a window of 800 has hidden = 700
  // + 150 + 120 - 800 = 170, so the page scrolls by 170. The limit of top / 2 keeps a tall block
  // from losing its upper edge: top 300 and height 700 give hidden = 320, but a scroll of only
  // 150.
  const { top, height } = await measure(block)
  const hidden = top + height + BOTTOM_ROOM - getWindowSize().height
  if (hidden > 0) {
    page?.scrollTo({ y: Math.min(hidden, top / 2), animated: false })
    await painted()
  }
  // The scroll has moved the block, so the first measurement no longer holds.
  return measure(block)
}

type Render = (onClose: () => void) => ReactElement

/** Measures the step's targets. Returns nothing if the form has closed. */
async function prepare(
  step: HabitGroupOnboardingStep,
  targets: Targets,
  isAlone: boolean,
): Promise<Render | undefined> {
  const [page, field, button] = [
    targets.page.current,
    targets.titleInput.current,
    targets.emojiButton.current,
  ]
  // Intro and Step1 do not use this block. For them it only takes part in the check that the form
  // is still mounted.
  const block = (step === Step2 ? targets.memberBlock : targets.timerBlock).current
  if (!field || !button || !block) return
  if (step === Intro) return onClose => <RoutineGroupTimerOnboardingModal onPressSubmit={onClose} />
  if (step === Step1) {
    const [place, emojiButton] = await Promise.all([measure(field), measure(button)])
    return onClose => <TitleCoachMark place={place} emojiButton={emojiButton} onClose={onClose} />
  }
  const place = await reveal(page, block)
  if (step === Step2) return onClose => <MembersCoachMark place={place} onClose={onClose} />
  return onClose => <TimerCoachMark place={place} isAlone={isAlone} onClose={onClose} />
}

async function lead(steps: HabitGroupOnboardingStep[], targets: Targets): Promise<void> {
  for (const step of steps) {
    // With a single due step, which can only be Step3, the coach mark is told that it stands
    // alone.
    const render = await prepare(step, targets, steps.length === 1)
    // Leaves before markShown, so a form that closed midway does not count as seen.
    if (!render) return
    // Resolves only through the step's onClose, which holds back the next step until then.
    await new Promise<void>(resolve =>
      showDialog(
        entryKeys[step],
        close =>
          render(() => {
            close()
            resolve()
          }),
        RouteName.RoutineGroupForm,
      ),
    )
  }
  // Undoes the scrolling done by reveal.
  targets.page.current?.scrollTo({ y: 0 })
  markShown(
    ALREADY_SHOWN_HABIT_GROUP_ONBOARDING_MODAL,
    ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME,
    ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM,
  )
}

/** Shows the introduction and the coach marks at every visit until the last one has been closed. */
export function useFirstVisit() {
  const page = useAnimatedRef<ScrollView>()
  const titleInput = useRef<TextInput>(null)
  const emojiButton = useRef<View>(null)
  const memberBlock = useRef<View>(null)
  const timerBlock = useRef<View>(null)
  // Read once on opening, so the returned values stay the same during the visit even when the
  // flags change.
  const [seen] = useState(() => ({
    isTimerNew: !isShown(TIMER_NEW_LABEL_ALREADY_SHOWN),
    isKnown:
      isShown(ALREADY_SHOWN_HABIT_GROUP_ONBOARDING_MODAL) &&
      isShown(ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM),
  }))

  useEffect(() => {
    const steps = getDueSteps()
    const targets = { page, titleInput, emojiButton, memberBlock, timerBlock }
    const begin = () => steps.length > 0 && lead(steps, targets)
    // The introduction measures nothing and can start at once. A coach mark has to wait, since
    // positions taken during the opening animation would be off. Without due steps the timer fires
    // and does nothing.
    const timer = setTimeout(begin, steps[0] === Intro ? 0 : SETTLED)
    return () => {
      clearTimeout(timer)
      for (const key of Object.values(entryKeys)) dismissOwn(key)
      // Set on leaving, whether or not the steps were finished, so the badge lasts for one visit.
      markShown(TIMER_NEW_LABEL_ALREADY_SHOWN)
    }
  }, [page])

  return { ...seen, page, titleInput, emojiButton, memberBlock, timerBlock }
}
