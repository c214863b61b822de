import { expect, test } from 'vitest'
import { getApproximateNumberOfMultiplesOfTen, getByte } from './numbers'

test('line feeds and characters beyond ASCII count double towards the memo limits', () => {
  expect(['abc', 'abc\n', '물', '👍'].map(getByte)).toEqual([3, 5, 2, 4])
})

test("a chart's axis ends at the next multiple of ten", () => {
  expect([0, 0.5, 10, 10.2, -5, -15].map(getApproximateNumberOfMultiplesOfTen)).toEqual([
    10, 10, 10, 20, 0, -10,
  ])
})
