import { strToU8, zipSync } from 'fflate'
import { expect, test, vi } from 'vitest'
import { readNewerTexts, reloadTranslationResources } from './downloaded-translations'
import { t } from './translation'

const stored = new Map<string, string>()
vi.mock('#/platform/storage', () => ({
  kvStorage: {
    getString: (key: string) => stored.get(key),
    delete: (key: string) => stored.delete(key),
  },
}))

test('an archive adds only new texts in known languages', async () => {
  const file = (content: unknown) => strToU8(JSON.stringify(content))
  const archive = zipSync({
    'src/assets/localization/ko.json': file({ COMMON_MON: '월', COMMON_TUE: '화!', broken: 1 }),
    '../../zh-Hant.json': file({ COMMON_MON: '週一' }),
    'src/assets/localization/xx.json': file({ COMMON_MON: 'x' }),
  })
  expect(await readNewerTexts(archive)).toEqual({
    ko: { COMMON_TUE: '화!' },
    'zh-Hant': { COMMON_MON: '週一' },
  })
})

test('downloaded texts are shown for one run only', () => {
  stored.set('DOWNLOADED_TRANSLATIONS', JSON.stringify({ en: { COMMON_MON: 'Monday!' } }))
  reloadTranslationResources()
  expect(t('COMMON_MON')).toBe('Monday!')
  expect(stored.size).toBe(0)
})
