/*
 * Checks which settings version applies on a given day. Two versions, one of them from 1970, are
 * built with local days, and their titles show which one getEffectiveTemplate picked.
 */
import { expect, it } from 'vitest'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { getEffectiveTemplate } from './routine-template-versioning'

/** The first version is valid from this day on. */
const FIRST = '1970-01-01'
const versionsFrom = (days: string[]) =>
  days.map(day => sampleVersion({ validAfter: localDay(day), title: `from ${day}` }))

describeInTimeZones('The versions of a routine', () => {
  it('are valid from their day until the next version', () => {
    const allTemplates = versionsFrom(['2024-05-10', FIRST])
    const titleOn = (selectedDate: Date) =>
      getEffectiveTemplate({ allTemplates, selectedDate })?.title
    expect(titleOn(localDay('2024-05-09'))).toBe(`from ${FIRST}`)
    expect(titleOn(localDay('2024-05-10'))).toBe('from 2024-05-10')
    // At 14:00 the version that starts at local midnight that day already applies, so callers need
    // not strip the time. Without any list the result is undefined.
    expect(titleOn(new Date(2024, 4, 10, 14))).toBe('from 2024-05-10')
    expect(
      getEffectiveTemplate({ allTemplates: undefined, selectedDate: new Date() }),
    ).toBeUndefined()
  })
})
