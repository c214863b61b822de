/** A phone carries all of the app. */
export function useOfflineStock(): void {}
