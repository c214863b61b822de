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
 * Moves the whole process to another time, so that accounts, documents and functions agree on what
 * day it is. For tests, which shift the page's clock by the same amount.
 */
export function shiftClock(milliseconds: number): void {
  shift = milliseconds
  globalThis.Date = milliseconds === 0 ? RealDate : (ShiftedDate as DateConstructor)
}
