export interface UpdateRequest {
  /** Restarts immediately. Otherwise, the new code runs after the next return to the app. */
  immediate: boolean
  /** The fraction received so far. */
  onProgress: (fraction: number) => void
  onInstalled: () => void
}
