import { type RefObject, useEffect, useEffectEvent } from 'react'
import type { WheelControls } from './wheel-controls-types'

const TYPING_PAUSE = 1_000
/** Pixels of mouse wheel movement per option. */
const NOTCH = 40

/** Turns a wheel picker by mouse wheel and keyboard. */
export function useWheelControls(ref: RefObject<unknown>, controls: WheelControls): void {
  const press = useEffectEvent((event: KeyboardEvent, typed: string): boolean => {
    const steps: Record<string, number> = {
      ArrowDown: 1,
      ArrowUp: -1,
      PageDown: 10,
      PageUp: -10,
      Home: -controls.count,
      End: controls.count,
    }
    if (event.key in steps) controls.turn(steps[event.key]!)
    else if (typed) controls.find(typed)
    else return false
    return true
  })
  const turn = useEffectEvent(controls.turn)

  useEffect(() => {
    const element = ref.current as HTMLElement
    let typed = ''
    let typedAt = 0
    let rolled = 0

    const onKeyDown = (event: KeyboardEvent) => {
      const isText = event.key.length === 1 && !event.ctrlKey && !event.metaKey && !event.altKey
      const isGoingOn = event.timeStamp - typedAt < TYPING_PAUSE
      if (isText) {
        typed = (isGoingOn ? typed : '') + event.key
        typedAt = event.timeStamp
      }
      if (press(event, isText ? typed : '')) event.preventDefault()
    }
    const onWheel = (event: WheelEvent) => {
      // Keeps the page from scrolling.
      event.preventDefault()
      rolled += Math.max(-NOTCH, Math.min(NOTCH, event.deltaY))
      const steps = Math.trunc(rolled / NOTCH)
      rolled -= steps * NOTCH
      if (steps !== 0) turn(steps)
    }
    element.addEventListener('keydown', onKeyDown)
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => {
      element.removeEventListener('keydown', onKeyDown)
      element.removeEventListener('wheel', onWheel)
    }
  }, [ref])
}
