import type { RunningCloud } from './main'

/** Fills a new cloud with people and their days, so that the app has something to show. */
export async function seed(_: RunningCloud): Promise<void> {}
