import { expect, test } from 'vitest'
import { MemoType } from '#/domain/enums'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { acceptText, isNumber, longestMemo } from './memo-text'

const { Weight, StepCount, Basic } = RoutineVariant

test.each([
  [Weight, '12,5', '12.5'],
  [Weight, '1,2,3', '1.2,3'],
  [Weight, '70kg', '70'],
  [StepCount, '8000', '8000'],
  [StepCount, '10,500', '10500'],
  [StepCount, '12a', 'before'],
  [StepCount, '', ''],
  [Basic, 'abcde', 'abcde'],
  [Basic, '가나다a', '가나다a'],
  [Basic, '가나다ab', '가나다a'],
  [Basic, '가나다라', '가나다'],
  [Basic, '가나🇰🇷', '가나'],
  [Basic, 'tie\u0302\u0301ng', 'tiếng'],
])('the short memo of a %s routine turns %j into %j', (routineVariant, text, expected) => {
  const row = { variant: HomeTableItemVariant.Routine, routineVariant }
  expect(acceptText(row, MemoType.Short, 'before', text)).toBe(expected)
})

test('an insertion that is too long leaves the rest as it was', () => {
  const row = { variant: HomeTableItemVariant.Routine, routineVariant: Basic }
  const insert = (text: string) => acceptText(row, MemoType.Short, '물시', text)
  expect(['물마셔시', '물마시다시'].map(insert)).toEqual(['물마시', '물마시'])
})

test('a text that became too long by merging can get shorter but not longer', () => {
  const row = { variant: HomeTableItemVariant.Routine, routineVariant: Basic }
  const typeOver = (text: string) => acceptText(row, MemoType.Short, 'early / later', text)
  expect(typeOver('early / late')).toBe('early / late')
  expect(typeOver('early / later!')).toBe('early / later')
  expect(longestMemo(MemoType.Short, 'early / later')).toBe(13)
  expect(longestMemo(MemoType.Short, 'ear')).toBe(5)
})

test('recognises numbers', () => {
  expect(['70', '70.5', '.5', '-3', ' 8 '].filter(isNumber)).toHaveLength(5)
  expect(['', ' ', '-', '.', '1.2,3', '1.2.3', '0x1F'].filter(isNumber)).toEqual([])
})
