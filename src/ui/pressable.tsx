import type { KeyboardEvent, Ref } from 'react'
import {
  type GestureResponderEvent,
  Platform,
  // biome-ignore lint/style/noRestrictedImports: this wrapper filters double presses
  Pressable as PlatformPressable,
  type PressableProps,
  type View,
} from 'react-native'

/** In milliseconds. Two deliberate presses are further apart. */
const DOUBLE_PRESS = 500
/** In points. The second half of a double press is no further away. */
const SPOT = 20

/** The last accepted press. Ignored presses do not extend the wait. */
let last = { pressed: null as unknown, pageX: 0, pageY: 0, time: 0 }

/**
 * Filters out the second half of a double press. The first half may have opened or closed a sheet,
 * a dialog or a screen, and the second must not press what is there now. With `countsOnce`, it is
 * also ignored on the same element, where it would undo the first half or open a link twice.
 */
function isMeant(event: GestureResponderEvent, countsOnce: boolean): boolean {
  const { currentTarget, nativeEvent, timeStamp } = event
  // Presses by keyboard or screen reader have no position, and some have no `nativeEvent`.
  if (!nativeEvent?.pageX) return true
  const { pageX, pageY } = nativeEvent
  // On a busy device, the event arrives late, but its timestamp is right.
  const time = nativeEvent.timestamp ?? timeStamp
  const isRepeated =
    time - last.time < DOUBLE_PRESS && Math.hypot(pageX - last.pageX, pageY - last.pageY) < SPOT
  if (isRepeated && (last.pressed !== currentTarget || countsOnce)) return false
  last = { pressed: currentTarget, pageX, pageY, time }
  return true
}

/** In milliseconds. Few people hold a key this long by accident. */
const KEY_HOLD = 500

/**
 * In a browser, holding Enter or Space is a long press. A normal press therefore waits until the
 * key is released. src/platform/lost-focus.ts suppresses the key's repeats.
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
   * Counts a double press as one, where the second half would undo the first or act on something
   * else. This is the default for links and for elements with a state such as `aria-checked`.
   */
  countsOnce?: boolean
  /** For toggle buttons. Native screen readers also need `pressedState`. */
  'aria-pressed'?: boolean
  /** Id of a description that browsers' screen readers add. Native apps use `accessibilityHint`. */
  'aria-describedby'?: string
  ref?: Ref<View>
}

/** For the kit, and for pressable areas without a look of their own. Buttons use `Touchable`. */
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
