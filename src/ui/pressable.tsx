import type { KeyboardEvent, Ref } from 'react'
import {
  type GestureResponderEvent,
  Platform,
  // biome-ignore lint/style/noRestrictedImports: here it learns of double presses
  Pressable as PlatformPressable,
  type PressableProps,
  type View,
} from 'react-native'

/** Milliseconds. Whoever means two things takes longer between them. */
const DOUBLE_PRESS = 500
/** Points by which a hand misses the spot that it has just pressed. */
const SPOT = 20

/** The last press that counted. One that did not starts no new wait: whoever presses on gets through. */
let last = { pressed: null as unknown, pageX: 0, pageY: 0, time: 0 }

/**
 * A double press means what lay under the finger at first. It may have opened a sheet, a dialog or
 * another screen since, or closed one, and must not reach what now lies there. What the first half
 * has unfolded, ticked or switched, the second does not turn back, and a link opens once.
 */
function isMeant(event: GestureResponderEvent, countsOnce: boolean): boolean {
  const { currentTarget, nativeEvent, timeStamp } = event
  // The keyboard and screen readers press without a place, and a browser's keys with a bare event.
  if (!nativeEvent?.pageX) return true
  const { pageX, pageY } = nativeEvent
  // A busy phone hears of a press later, but knows when it was.
  const time = nativeEvent.timestamp ?? timeStamp
  const isRepeated =
    time - last.time < DOUBLE_PRESS && Math.hypot(pageX - last.pageX, pageY - last.pageY) < SPOT
  if (isRepeated && (last.pressed !== currentTarget || countsOnce)) return false
  last = { pressed: currentTarget, pageX, pageY, time }
  return true
}

/** Milliseconds. Few hands rest on a key for so long without meaning it. */
const KEY_HOLD = 500

/**
 * A held Enter or Space is a browser's long press, which otherwise takes a finger. So the press waits
 * until the key is up. Its repeats reach nothing (src/platform/lost-focus.ts).
 */
function pressByKey(event: KeyboardEvent, onLongPress: () => void): void {
  if (event.key !== 'Enter' && event.key !== ' ') return
  event.preventDefault()
  const button = event.currentTarget as HTMLElement
  let isHeld = false
  const timer = setTimeout(() => {
    isHeld = true
    onLongPress()
  }, KEY_HOLD)
  const release = ({ target }: Event) => {
    clearTimeout(timer)
    if (!isHeld && target === button) button.click()
  }
  document.addEventListener('keyup', release, { capture: true, once: true })
}

const longPressKeys = ({ onLongPress, disabled }: PressableProps) =>
  Platform.OS === 'web' && onLongPress && !disabled
    ? {
        onKeyDown: (event: KeyboardEvent) =>
          pressByKey(event, () => onLongPress(event as unknown as GestureResponderEvent)),
      }
    : undefined

export interface PressProps extends PressableProps {
  /**
   * A double press counts as one: a second one would take back what the first has done, or do it
   * to something else. So it is with links, and with a state such as `aria-checked`.
   */
  countsOnce?: boolean
  /** The button is a choice that is on or off. */
  'aria-pressed'?: boolean
  /** The id of what a browser's screen reader says after the name; phones take `accessibilityHint`. */
  'aria-describedby'?: string
  ref?: Ref<View>
}

/** The platform's, for the kit and for areas without a look of their own. Buttons are `Touchable`. */
export const Pressable = ({ onPress, countsOnce, ...rest }: PressProps) => (
  <PlatformPressable
    {...rest}
    {...longPressKeys(rest)}
    onPress={
      onPress &&
      (event => {
        const state = rest['aria-expanded'] ?? rest['aria-checked'] ?? rest['aria-pressed']
        const isOnce = countsOnce ?? (state !== undefined || rest.role === 'link')
        if (isMeant(event, isOnce)) onPress(event)
      })
    }
  />
)
