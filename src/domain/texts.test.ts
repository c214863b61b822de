/*
 * Pins down the edge cases of the text helpers: special characters in inserted values, the limits
 * of the Korean syllable range, and which links are picked out of free text.
 */
import { expect, test } from 'vitest'
import {
  findWebAddress,
  formatNicknameWithTemplate,
  interpolate,
  isEndWithConsonant,
} from './texts'

test('names are inserted into texts unchanged', () => {
  // In a plain replacement string, `$&` would insert the matched placeholder and `$1` a group.
  expect(formatNicknameWithTemplate('{닉네임}, go {닉네임}!', "$&{a}'")).toBe("$&{a}', go $&{a}'!")
  expect(interpolate('{TIME} and {time}: {count} of {all}', { time: '$1', count: 3 })).toBe(
    '$1 and $1: 3 of {all}',
  )
})

test.each([
  ['루틴', true],
  ['책', true],
  ['하루', false],
  ['\ud7a3', true],
  ['Book', null],
  ['🎉', null],
  ['', null],
  [undefined, null],
])('%s ends in a consonant: %s', (text, expected) => {
  expect(isEndWithConsonant(text)).toBe(expected)
})

// A hyphen directly before the scheme rules out a match, whereas a slash does not.
test.each([
  ['https://example.com/a?b=1#c', 'https://example.com/a?b=1#c'],
  ['See HTTP://example.com or http://example.org', 'HTTP://example.com'],
  ['javascript:alert(1)', null],
  ['javascript:alert(1)//http://example.com', 'http://example.com'],
  ['data-http://example.com', null],
  ['file:///etc/passwd', null],
  [null, null],
])('the web address in %s is %s', (text, expected) => {
  expect(findWebAddress(text)).toBe(expected)
})
