import type { RefObject } from 'react'
import type { WheelControls } from './wheel-controls-types'

/** In native apps, only fingers and screen readers turn a wheel. */
export const useWheelControls = (_ref: RefObject<unknown>, _controls: WheelControls): void => {}
