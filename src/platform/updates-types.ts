/**
 * Downloads a newer version, and returns whether a restart would now activate one. `onProgress`
 * receives the downloaded fraction.
 */
export type SyncUpdate = (onProgress: (fraction: number) => void) => Promise<boolean>
