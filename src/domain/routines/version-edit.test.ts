import { expect, test } from 'vitest'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { editVersions } from './version-edit'

const version = (day: string, title: string) =>
  sampleVersion({ id: day, title, validAfter: localDay(day) })

describeInTimeZones('an edit of the settings', () => {
  test.each([
    ['of one day ends at midnight', '05-10', '05-10', ['05-10 Edit', '05-11 Run', '05-20 Swim']],
    ['before a change leaves it', '05-19', '05-19', ['05-19 Edit', '05-20 Swim']],
    ['from a day on replaces what follows', '05-10', '12-31', ['05-10 Edit']],
    ['replaces a version of its day', '05-20', '12-31', ['05-20 Edit']],
  ])('%s', (_name, from, to, expected) => {
    const versions = [version('1970-01-01', 'Run'), version('2024-05-20', 'Swim')]
    const current = from === '05-20' ? versions[1] : versions[0]
    const result = editVersions({
      current,
      versions,
      edited: current.copyWith({ title: 'Edit' }),
      from: localDay(`2024-${from}`),
      to: localDay(`2024-${to}`),
    })
    const names = result.versions.map(({ id, title }) => `${id.slice(5)} ${title}`).sort()
    expect(names).toEqual(['01-01 Run', ...expected])
    const isSwimReplaced = to === '12-31' && from !== '05-20'
    expect(result.deleted).toEqual(isSwimReplaced ? [versions[1]] : [])
  })
})
