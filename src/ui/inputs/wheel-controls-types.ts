export interface WheelControls {
  count: number
  turn(steps: number): void
  /** Goes to the first option that matches the typed text. */
  find(typed: string): void
}
