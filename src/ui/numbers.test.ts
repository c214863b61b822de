import { expect, test } from 'vitest'
import { getApproximateNumberOfMultiplesOfTen, getByte } from './numbers'

test('a text is as long as the memo limits count it', () => {
  expect(['abc', 'abc\n', '물', '👍'].map(getByte)).toEqual([3, 5, 2, 4])
})

test('an axis ends at the next multiple of ten', () => {
  expect([0, 0.5, 10, 10.2, -5, -15].map(getApproximateNumberOfMultiplesOfTen)).toEqual([
    10, 10, 10, 20, 0, -10,
  ])
})
