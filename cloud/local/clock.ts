import { writeFileSync } from 'node:fs'

const RealDate = globalThis.Date
let shift = 0

class ShiftedDate extends RealDate {
  constructor(...parts: [] | [number | string | Date]) {
    if (parts.length === 0) super(RealDate.now() + shift)
    else super(...parts)
  }
  static override now = (): number => RealDate.now() + shift
}

/**
 * Shifts the clock of the whole process, so that accounts, documents and functions agree on the
 * date. The clock runs on from `time`. Null restores the real time. For tests.
 */
export function setClock(time: string | null): void {
  shift = time === null ? 0 : RealDate.parse(time) - RealDate.now()
  // Functions that run in separate processes read the shift from this file (follow-clock.mjs).
  if (process.env.CLOCK_FILE) writeFileSync(process.env.CLOCK_FILE, String(shift))
  globalThis.Date = time === null ? RealDate : (ShiftedDate as DateConstructor)
}
