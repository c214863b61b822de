export interface RoutineTimerActivityState {
  title: string
  icon: string
  /** Whole seconds at the time of the call. 0 or less after the planned time. */
  leftTime: number
  /** The planned seconds. 0 in overtime. */
  timerSeconds: number
  nextTitle: string | null
  isRunning: boolean
  isOverdue: boolean
}
