import { expect, test } from 'vitest'
import { localDay } from '#/domain/testing/time-zones'
import { DailyRetrospect } from './daily-retrospect'
import { mergeDiary } from './diary-merge'

type Answers = Record<string, string>

const date = localDay('2024-03-05')
const diary = (answers: Answers, secret = false) =>
  new DailyRetrospect({
    userUid: 'mina',
    date,
    icon: '😐',
    createdAt: date,
    updatedAt: date,
    items: Object.entries(answers).map(([label, contents]) => ({
      label,
      contents,
      secret,
      enabled: true,
      isAppliedInSecretRetrospectCount: false,
    })),
  })

test.each<[string, Answers, Answers, Answers, Answers]>([
  ['an untouched blank day', { a: 'soup' }, { a: '', b: '' }, { a: '', b: '' }, { a: 'soup' }],
  ['another answer', { a: 'soup' }, { a: '', b: '' }, { a: '', b: 'x' }, { a: 'soup', b: 'x' }],
  ['the same answer', { a: 'soup' }, { a: '' }, { a: 'rice' }, { a: 'soup\nrice' }],
  ['typing on after that', { a: 'soup\nrice' }, { a: 'rice' }, { a: 'ric' }, { a: 'soup\nric' }],
  ['an erased answer', { a: 'soup' }, { a: 'soup' }, { a: '' }, { a: '' }],
  ['a question removed', { a: 'soup', b: '' }, { a: '', b: '' }, { c: '' }, { c: '', a: 'soup' }],
])('%s loses no stored word and no secret', (_, stored, before, after, expected) => {
  const { items } = mergeDiary(diary(stored, true), { before: diary(before), after: diary(after) })
  expect(items.map(({ label, contents }) => [label, contents])).toEqual(Object.entries(expected))
  expect(items.find(({ label }) => label === 'a')?.secret).toBe(true)
})
