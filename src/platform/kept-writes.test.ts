import { expect, test } from 'vitest'
import { holdsWords } from './kept-writes'

test.each([
  ['users/mia/todos/1', { title: 'Dentist' }, true],
  ['users/mia/routines/tea/private_routine_records/2026-12-28', { routineId: 'tea' }, false],
  ['push_tokens/web-1', { userUid: 'mia', timeZone: 'Asia/Seoul' }, false],
])('a write to %s with %j contains texts by the user: %s', (path, data, isKept) => {
  expect(holdsWords({ kind: 'set', path, data })).toBe(isKept)
})
