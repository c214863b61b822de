import { expect, test, vi } from 'vitest'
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

test('a long text takes the place of the caches if the storage is almost full', async () => {
  const held = new Map<string, string>()
  const localStorage = {
    getItem: (key: string) => held.get(key) ?? null,
    removeItem: (key: string) => held.delete(key),
    setItem(key: string, text: string) {
      const others = [...held].filter(([name]) => name !== key).map(([, one]) => one.length)
      if (others.reduce((sum, length) => sum + length, text.length) > 100_000) throw Error('Full')
      held.set(key, text)
    },
  }
  vi.stubGlobal('window', { localStorage })
  vi.stubGlobal('localStorage', localStorage)
  vi.resetModules()
  const { kvStorage: full } = await import('./storage')
  const { watchRoom } = await import('./storage-room')
  watchRoom(['cache'], () => {})
  full.set('cache', ' '.repeat(70_000))
  full.set('diary', ' '.repeat(40_000))
  vi.unstubAllGlobals()
  expect(full.getString('diary')).toHaveLength(40_000)
})
