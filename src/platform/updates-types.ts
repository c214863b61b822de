export interface UpdateRequest {
  /** Restart at once; otherwise the new code runs after the next return to the app. */
  immediate: boolean
  /** The fraction received so far. */
  onProgress: (fraction: number) => void
  onInstalled: () => void
}
