/*
 * Checks that a repeated edit is recognised even when the list of devices is full.
 */
import { expect, test } from 'vitest'
import { type LastEdits, withEdits } from './last-edits'

interface Counter {
  value: number
  lastEdits: LastEdits
  copyWith(changes: Partial<Counter>): Counter
}

const counterOf = (value: number, lastEdits: LastEdits): Counter => ({
  value,
  lastEdits,
  copyWith: changes => counterOf(changes.value ?? value, changes.lastEdits ?? lastEdits),
})

test('an edit that arrives after newer edits from ten other devices still counts once', () => {
  const others = Array.from({ length: 10 }, (_, index) => [`other${index}`, 100 + index] as const)
  const edits = [{ device: 'late', number: 1, edit: 1 }]
  const apply = (counter: Counter) =>
    withEdits(counter, edits, ({ value, copyWith }, [raise]) => copyWith({ value: value + raise! }))
  // The first pass stores `late` with the nine newest others and drops `other0`. The second finds
  // number 1 already stored and changes nothing, so the value stays 1.
  const counter = apply(apply(counterOf(0, Object.fromEntries(others))))
  expect(counter.value).toBe(1)
  expect(Object.keys(counter.lastEdits)).toHaveLength(10)
})
