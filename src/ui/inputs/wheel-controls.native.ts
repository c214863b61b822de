/** A phone's wheel is turned by the finger or the screen reader alone. */
export const useWheelControls = (): void => {}
