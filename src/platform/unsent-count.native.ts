import { database, waitForPendingWrites } from './documents'

export const untilSent = (): Promise<void> => waitForPendingWrites(database)
