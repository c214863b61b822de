import { expect, test } from 'vitest'
import { kvStorage } from './storage'

test('a value is only read as its own type, and an empty text does not count as missing', () => {
  kvStorage.set('text', '')
  kvStorage.set('flag', false)
  kvStorage.set('number', 1.5)
  expect(kvStorage.getString('text')).toBe('')
  expect(kvStorage.getString('missing')).toBeUndefined()
  expect(kvStorage.getBoolean('flag')).toBe(false)
  expect(kvStorage.getNumber('number')).toBe(1.5)
  expect(kvStorage.getString('number')).toBeUndefined()

  kvStorage.delete('text')
  expect(kvStorage.getString('text')).toBeUndefined()
  kvStorage.clearAll()
  expect(kvStorage.getBoolean('flag')).toBeUndefined()
})
