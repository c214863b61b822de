export interface RoutineTimerActivityState {
  title: string
  icon: string
  /** Whole seconds at the moment of the call; 0 or less once the planned time has run out. */
  leftTime: number
  /** The planned seconds; 0 while the timer counts overtime. */
  timerSeconds: number
  nextTitle: string | null
  isRunning: boolean
  isOverdue: boolean
}
