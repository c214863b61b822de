export interface WheelControls {
  count: number
  /** Turns the wheel by so many options. */
  turn(steps: number): void
  /** Goes to the first option that begins with what was typed. */
  find(typed: string): void
}
