/*
 * Chooses the title, emoji, mascot and comment for a challenge from its success rate. Finished and
 * running challenges have separate step lists, each searched from the highest threshold down. The
 * comment does not come from the lists but from the same limit that decides `isGreat`.
 */
import type { Resources } from '#/assets/resources'
import type { TranslationKey } from '#/localization/translation'

interface Step {
  /** The lowest success rate of the step. The first step that matches is shown. */
  from: number
  title: TranslationKey
  status: string
  mascot: { name: keyof Resources; width: number; height: number; raisedBy: number }
}

const GREAT = 0.8

const celebrating = {
  name: 'pelkoCelebrateIcon3xNew',
  width: 44,
  height: 44,
  raisedBy: 36,
} as const
const content = { name: 'pelkoCheckIcon3x', width: 42, height: 36, raisedBy: 28 } as const
const cheering = { name: 'pelkoCheerImage', width: 52, height: 36, raisedBy: 28 } as const
const loving = { name: 'pelkoFrontHeartImage', width: 43, height: 36, raisedBy: 27 } as const
const waiting = { name: 'pelkoBasicIcon', width: 36, height: 36, raisedBy: 24 } as const

/**
 * The order must stay descending, because the first match wins: with 0 in front, every rate would
 * get the lowest title.
 */
const finishedSteps: Step[] = [
  {
    from: 1,
    title: 'CHALLENGE_ACHIEVE_FINISH_TITLE_2',
    status: '🎉',
    mascot: { ...celebrating, raisedBy: 34 },
  },
  { from: GREAT, title: 'CHALLENGE_ACHIEVE_FINISH_TITLE_1', status: '🎉', mascot: celebrating },
  { from: 0.2, title: 'CHALLENGE_ACHIEVE_LOW_TITLE_2', status: '✅', mascot: content },
  { from: 0, title: 'CHALLENGE_ACHIEVE_LOW_TITLE_1', status: '✅', mascot: content },
]

/**
 * The smallest positive number separates "nothing done yet" from any progress, so 0 falls through
 * to the last step.
 */
const runningSteps: Step[] = [
  { from: 1, title: 'CHALLENGE_ACHIEVE_FINISH_TITLE_2', status: '🎉', mascot: celebrating },
  { from: GREAT, title: 'CHALLENGE_ACHIEVE_TITLE_4', status: '🔥', mascot: loving },
  { from: 0.2, title: 'CHALLENGE_ACHIEVE_TITLE_3', status: '🔥', mascot: cheering },
  { from: Number.MIN_VALUE, title: 'CHALLENGE_ACHIEVE_TITLE_2', status: '🔥', mascot: cheering },
  { from: 0, title: 'CHALLENGE_ACHIEVE_TITLE_1', status: '🔥', mascot: waiting },
]

/** The texts and the mascot for a challenge's progress ring. */
export function describeProgress(isFinished: boolean, ratio: number) {
  // The last step starts at 0, so any rate from 0 up finds a match. A negative rate or NaN would
  // find none.
  const step = (isFinished ? finishedSteps : runningSteps).find(({ from }) => ratio >= from)!
  const isGreat = ratio >= GREAT
  // For a finished challenge, 0.8 gives SUCCESS and 0.5 gives COMPLETE. A running one stays at
  // CONTINUE even at 1.
  const finished = isGreat ? 'SUCCESS' : 'COMPLETE'
  return { ...step, isGreat, comment: isFinished ? finished : 'CONTINUE' } as const
}
