import { expect, it } from 'vitest'
import { Language } from '#/domain/language'
import { findEmoji, loadEmoji } from './emoji-words'

it.each([
  [Language.KO, '책', '📖'],
  [Language.KO, '달리기', '🏃'],
  [Language.JA, '水', '🚰'],
  [Language.ES, 'Libro', '📖'],
  [Language.NB, 'bok', '📖'],
  [Language.EN, 'book', '📖'],
  [Language.VI, 'ngư\u0323a', '🐎'],
])('emoji are found in %s by %s', async (language, word, emoji) => {
  const found = findEmoji(await loadEmoji(language), word)
  expect(found.slice(0, 25)).toContain(emoji)
})

it('an emoji without words in a language keeps its English ones', async () => {
  expect(findEmoji(await loadEmoji(Language.KO), 'man red hair')).toContain('👨‍🦰')
})
