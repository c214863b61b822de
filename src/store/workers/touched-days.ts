import { formatDateId } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { TOUCHED_DAYS_STORAGE_KEY } from '#/store/cache-keys'

/**
 * Days that the person has changed here and whose lights are still to be worked out; the app may be
 * closed right after a tap.
 */
export class TouchedDays {
  private readonly ids = new Set(
    safeParseJSON<string[]>(kvStorage.getString(TOUCHED_DAYS_STORAGE_KEY)),
  )

  has(date: Date): boolean {
    return this.ids.has(formatDateId(date))
  }

  add(date: Date): void {
    this.ids.add(formatDateId(date))
    this.keep()
  }

  delete(date: Date): void {
    if (this.ids.delete(formatDateId(date))) this.keep()
  }

  private keep(): void {
    kvStorage.set(TOUCHED_DAYS_STORAGE_KEY, JSON.stringify([...this.ids]))
  }
}
