import { expect, test } from 'vitest'
import { localDay } from '#/domain/testing/time-zones'
import { DailyRetrospect, DailyRetrospectTemplate } from './daily-retrospect'
import { applyDiaryEdits, mergeDiary, mergeTemplate } from './diary-merge'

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
  ['a corrected answer', { a: 'soup\nrice' }, { a: 'rice' }, { a: 'ric' }, { a: 'soup\nric' }],
  ['an erased answer', { a: 'soup' }, { a: 'soup' }, { a: '' }, { a: '' }],
  ['a removed question', { a: 'soup', b: '' }, { a: '', b: '' }, { c: '' }, { c: '', a: 'soup' }],
  [
    'an erased answer to a removed question',
    { a: 'soup', b: '' },
    { a: 'soup' },
    { b: '' },
    { b: '' },
  ],
  [
    'an erased answer with text from another device',
    { a: 'tea\nsoup' },
    { a: 'soup' },
    { b: '' },
    { b: '', a: 'tea' },
  ],
  [
    'a new question',
    { b: '' },
    { a: 'soup', b: '' },
    { a: 'soup', b: '', c: '' },
    { b: '', c: '' },
  ],
])('%s loses no stored text and no secret', (_, stored, before, after, expected) => {
  const { items } = mergeDiary(diary(stored, true), [
    { before: diary(before), after: diary(after) },
  ])
  expect(items.map(({ label, contents }) => [label, contents])).toEqual(Object.entries(expected))
  expect(items.find(({ label }) => label === 'a')?.secret).not.toBe(false)
})

test('an answer from another device stays visible if its question is removed between two edits', () => {
  const { items } = mergeDiary(diary({ a: '', b: 'tea' }), [
    { before: diary({ a: '', b: '' }), after: diary({ a: 'soup', b: '' }) },
    { before: diary({ a: 'soup' }), after: diary({ a: 'soup!' }) },
  ])
  expect(items).toEqual(diary({ a: 'soup!', b: 'tea' }).items)
})

test('a mood survives a text that another tab has written without knowing it', () => {
  const blank = diary({ a: '' })
  const written = diary({ a: 'soup' })
  const happy = blank.copyWith({ icon: '😀' })
  const edits = [happy, written].map(after => ({ before: blank, after }))
  expect(mergeDiary(blank, edits)).toMatchObject({ icon: '😀', items: written.items })
})

test('a diary that was counted while an answer was being written stays counted', () => {
  const soup = diary({ a: 'soup' })
  const tea = diary({ a: 'soup and tea' })
  const counted = soup.copyWith({ isAppliedInRetrospectCount: true })
  const edits = [counted, tea].map(after => ({ before: soup, after }))
  const merged = { isAppliedInRetrospectCount: true, items: tea.items }
  expect(mergeDiary(soup, edits)).toMatchObject(merged)
})

type Answer = [contents: string, secret: boolean]

test.each<[string, Answer, Answer, Answer, Answer]>([
  ['written in secret', ['', false], ['', true], ['soup', true], ['soup', true]],
  ['hidden', ['soup', false], ['', false], ['', true], ['soup', true]],
  ['published before its text arrived', ['soup', true], ['', true], ['', false], ['soup', true]],
  ['published', ['soup', true], ['soup', true], ['soup', false], ['soup', false]],
  ['published elsewhere', ['soup', false], ['soup', true], ['soup', true], ['soup', false]],
])('an answer that was %s', (_, stored, before, after, expected) => {
  const [known, seen, left] = [stored, before, after].map(([a, secret]) => diary({ a }, secret))
  const [item] = mergeDiary(known!, [{ before: seen!, after: left! }]).items
  expect([item?.contents, item?.secret]).toEqual(expected)
})

test.each<[string, Answers[], Answers]>([
  [
    'a first diary',
    [
      { a: '', b: '' },
      { a: 'soup\nrice', b: '' },
    ],
    { a: 'soup\nrice', b: '' },
  ],
  [
    'text added to an erased answer, and corrected,',
    [
      { a: 'soup', b: 'a walk' },
      { a: 'soup', b: 'a walk then tee\nand bed' },
      { a: 'soup', b: 'Today a walk then tea\nand bed' },
    ],
    { a: '', b: 'Today then tea\nand bed' },
  ],
  [
    'a deletion in an erased answer',
    [
      { a: 'soup', b: 'x y' },
      { a: '', b: 'y' },
    ],
    { a: '', b: '' },
  ],
  [
    'a diary that was corrected after a question was added',
    [
      { a: '', b: '' },
      { a: 'soup', b: 'tee' },
      { a: '', b: 'tea', c: '' },
    ],
    { a: '', b: 'tea', c: '' },
  ],
])('if nothing is stored, %s adds only its own text', (_, states, expected) => {
  const happy = (answers: Answers) => diary(answers, true).copyWith({ icon: '😀' })
  const edits = states.slice(1).map((left, index) => {
    // New questions are already there, without an answer, when the person opens the diary.
    const asked = Object.fromEntries(Object.keys(left).map(label => [label, '']))
    const edit = { before: happy({ ...asked, ...states[index] }), after: happy(left) }
    return { device: 'laptop', number: index + 1, edit }
  })
  // The device's cache can lack a stored diary.
  expect(applyDiaryEdits([], edits, false)[0]!.items).toEqual(happy(states.at(-1)!).items)
  const [stored] = applyDiaryEdits([], edits, true)
  expect(stored).toMatchObject({ icon: '😐', lastEdits: { laptop: edits.length } })
  expect(stored!.items.map(({ label, contents }) => [label, contents])).toEqual(
    Object.entries(expected),
  )
  // Text that is added to a secret answer is secret.
  expect(stored!.items.filter(({ contents, secret }) => contents && !secret)).toEqual([])
})

test('changes that two devices make to the questions are merged', () => {
  const template = (...labels: string[]) =>
    new DailyRetrospectTemplate({
      userUid: 'mina',
      createdAt: date,
      updatedAt: date,
      items: labels.map(label => ({
        label: label.replace('-', ''),
        enabled: !label.endsWith('-'),
      })),
    })
  const edit = { before: template('a', 'b', 'c', 'd'), after: template('d', 'a-', 'c', 'new') }
  const once = mergeTemplate(template('a', 'b', 'other', 'c-', 'd'), edit)
  const expected = template('d', 'a-', 'other', 'c-', 'new').items
  expect(once.items).toEqual(expected)
  expect(mergeTemplate(once, edit).items).toEqual(expected)
})
