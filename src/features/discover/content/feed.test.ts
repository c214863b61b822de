/*
 * Checks the finished feed against the real routine set table and the real translations:
 * completeness of texts, card order by language and country, chip filtering and the campaign
 * parameters. The outside addresses are shared, mutable state, which is set again before each
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { RoutineSetCategory } from '#/domain/enums'
import { Language } from '#/domain/language'
import { describeDays } from '#/features/discover/info/new-routines'
import { addresses } from './addresses'
import { getCatalogue } from './catalogue'
import { filterFeed, getFeed } from './feed'

vi.mock('#/assets/theme', () => ({ colors: {} }))

/**
 * Writes into the shared object instead of replacing it, because the feed reads the addresses from
 * that object on each call. Every name gets the same address.
 */
const setAddresses = (address?: string) =>
  Object.assign(addresses, Object.fromEntries(Object.keys(addresses).map(name => [name, address])))
beforeEach(() => void setAddresses('https://example.com/page'))

const sets = getCatalogue().RECOMMEND_ROUTINE_SETS
const pages = sets.flatMap(set =>
  'contents' in set && set.contents.kind === 'set' ? [set.contents.info] : [],
)

test('every set has all its texts, and ids, pictures and titles are unique', () => {
  // One number for each set, in table order. Adding a set or a routine means changing this list,
  // and a new set also changes the counts of 16 and 20 below.
  expect(pages.map(page => page.routinesInfo.length)).toEqual([
    6, 7, 8, 6, 6, 6, 6, 6, 6, 5, 5, 5, 7, 4, 4, 5,
  ])
  // A key without a text translates to itself, so a missing text would leave its 'ROUTINE_SET_'
  // key in the page. A missing occasion becomes an empty string and is not noticed here.
  expect(JSON.stringify(pages)).not.toContain('ROUTINE_SET_')
  expect(new Set(sets.map(set => set.thumbnailSrc)).size).toBe(16)
  // 16 sets and the 4 Korean extras make 20.
  expect(new Set(getFeed(Language.KO, 'KR').map(card => card.id)).size).toBe(20)
  for (const { routinesInfo } of pages)
    expect(new Set(routinesInfo.map(routine => routine.title)).size).toBe(routinesInfo.length)
})

test('describes the days of routines that are not daily', () => {
  const days = pages.map(({ routinesInfo }) => routinesInfo.map(describeDays).filter(Boolean))
  const thrice = '3× a week'
  // Sets with only daily routines drop out. The rest follow the table: cleaning, diet, work and
  // workout.
  expect(days.filter(({ length }) => length > 0)).toEqual([
    ['Weekends'],
    [thrice],
    Array(5).fill('Weekdays'),
    ['Sun', thrice, thrice, thrice],
  ])
})

const SETS = Array(16).fill('set')

test.each([
  [Language.KO, 'US', [...SETS, 'web', 'web', 'music', 'web']],
  [Language.EN, 'US', ['creator', ...SETS]],
  [Language.EN, 'GB', ['creator', ...SETS]],
  [Language.EN, 'CA', SETS],
  [Language.DE, 'US', SETS],
])('the feed in %s and %s, with and without outside addresses', (language, country, kinds) => {
  // Web cards are told apart by their url, as they have no contents.
  const shown = () =>
    getFeed(language, country).map(card => ('url' in card ? 'web' : card.contents.kind))
  expect(shown()).toEqual(kinds)
  // Without addresses, the promotions disappear too and just the sets remain in every language.
  setAddresses(undefined)
  expect(shown()).toEqual(SETS)
})

test('every chip shows sets, and only "All" shows other cards', () => {
  const feed = getFeed(Language.KO, 'KR')
  for (const category of Object.values(RoutineSetCategory)) {
    const shown = filterFeed(feed, category)
    expect(shown.length).toBeGreaterThan(1)
    // Compares by identity, which works because the catalogue is built once.
    expect(shown.every(card => sets.includes(card))).toBe(category !== RoutineSetCategory.All)
  }
})

test.each([
  [
    'https://example.com/quiz',
    'https://example.com/quiz?utm_source=inapp&utm_campaign=routinesets',
  ],
  [
    'https://example.com/?q=1#top',
    'https://example.com/?q=1&utm_source=inapp&utm_campaign=routinesets#top',
  ],
])('the campaign is added to %s', (address, url) => {
  setAddresses(address)
  // Index 16 is the first card after the 16 sets: the lifestyle test, the one card whose address
  // gets the campaign.
  expect(getFeed(Language.KO, 'KR')[16]).toMatchObject({ url })
})
