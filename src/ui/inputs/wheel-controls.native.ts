import type { RefObject } from 'react'
import type { WheelControls } from './wheel-controls-types'

/** A phone's wheel is turned by the finger or the screen reader alone. */
export const useWheelControls = (_ref: RefObject<unknown>, _controls: WheelControls): void => {}
