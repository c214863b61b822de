import { HStack, ProgressView, Spacer, Text, VStack } from '@expo/ui/swift-ui'
import {
  font,
  foregroundStyle,
  frame,
  lineLimit,
  monospacedDigit,
  multilineTextAlignment,
  padding,
  tint,
} from '@expo/ui/swift-ui/modifiers'
import { createLiveActivity, type LiveActivity, type LiveActivityLayout } from 'expo-widgets'
import { createCallOrder } from './call-order'
import type { RoutineTimerActivityState } from './live-activity-types'
import { uuid } from './uuid'

/** The system keeps counting from `sentAt` (epoch milliseconds) while the app sleeps. */
type Content = RoutineTimerActivityState & { sentAt: number }

/** Runs in the widget extension, where this module's variables do not exist. */
function layout(content: Content): LiveActivityLayout {
  'widget'
  const { title, icon, leftTime, timerSeconds, nextTitle, isRunning, isOverdue, sentAt } = content
  const DAY = 86_400_000
  const color = isOverdue ? '#FF6B6B' : '#23B76D'
  const end = sentAt + leftTime * 1_000
  const span = isOverdue
    ? { lower: new Date(end), upper: new Date(end + DAY) }
    : { lower: new Date(end - timerSeconds * 1_000), upper: new Date(end) }

  const clock = (size: number) => (
    <Text
      timerInterval={span}
      countsDown={!isOverdue}
      pauseTime={isRunning ? undefined : new Date(sentAt)}
      modifiers={[
        font({ size, weight: 'bold' }),
        monospacedDigit(),
        foregroundStyle(color),
        multilineTextAlignment('trailing'),
        // A counting text takes all the width that it can get.
        frame({ maxWidth: size * 4, alignment: 'trailing' }),
      ]}
    />
  )
  const bar =
    isRunning && !isOverdue ? (
      <ProgressView timerInterval={span} countsDown={false} modifiers={[tint(color)]} />
    ) : (
      <ProgressView value={isOverdue ? 1 : 1 - leftTime / timerSeconds} modifiers={[tint(color)]} />
    )
  const card = (
    <VStack spacing={8} modifiers={[padding({ all: 16 })]}>
      <HStack>
        <VStack alignment="leading" spacing={2}>
          <Text modifiers={[font({ size: 17, weight: 'bold' }), lineLimit(1)]}>{title}</Text>
          <Text modifiers={[font({ size: 13 }), lineLimit(1)]}>
            {nextTitle ? `→ ${nextTitle}` : ''}
          </Text>
        </VStack>
        <Spacer />
        {clock(32)}
      </HStack>
      {bar}
    </VStack>
  )
  const mark = <Text>{isRunning ? icon : '⏸'}</Text>
  return {
    banner: card,
    expandedBottom: card,
    compactLeading: mark,
    compactTrailing: clock(14),
    minimal: mark,
  }
}

const activities = createLiveActivity('RoutineTimerActivity', layout)
const inOrder = createCallOrder()
let running: { id: string; activity: LiveActivity<Content> } | undefined

/** Also ends activities that are left from before the app was killed. */
async function endAll(): Promise<void> {
  running = undefined
  await Promise.all(activities.getInstances().map(activity => activity.end('immediate')))
}

export function startNewRoutineTimerLiveActivity(
  state: RoutineTimerActivityState,
): Promise<string | undefined> {
  const content = { ...state, sentAt: Date.now() }
  return inOrder(async () => {
    await endAll()
    running = { id: uuid(), activity: activities.start(content) }
    return running.id
  })
}

export function updateRoutineTimerLiveActivity(
  id: string,
  state: RoutineTimerActivityState,
): Promise<void> {
  const content = { ...state, sentAt: Date.now() }
  return inOrder(async () => {
    if (running?.id === id) await running.activity.update(content)
  })
}

export const endAllRoutineTimerLiveActivity = (): Promise<void> => inOrder(endAll)
