/**
 * Writes src/assets/emoji/: the emoji by category, and their search words in every language. Run
 * `npx tsx scripts/emoji-words.ts` after updating the packages below.
 */
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join, resolve } from 'node:path'
import { Language } from '#/domain/language'

const require = createRequire(import.meta.url)
const folder = join('src', 'assets', 'emoji')

interface Category {
  title: string
  data: { emoji: string; name: string; keywords?: string[] }[]
}

interface Annotations {
  annotations: { annotations: Record<string, { default?: string[]; tts?: string[] }> }
}

/** Languages that have a different code in the Unicode data. */
const unicodeNames: Partial<Record<Language, string>> = {
  [Language.ZH_Hans]: 'zh',
  [Language.NB]: 'no',
}

const unique = (words: (string | undefined)[]) =>
  [...new Set(words.filter(Boolean).map(word => word!.toLowerCase()))].join('|')

const write = (name: string, content: unknown) =>
  writeFileSync(join(folder, `${name}.json`), `${JSON.stringify(content, null, 1)}\n`)

/** The picker's own texts. Languages without them show English ones. */
const titles = Object.values(Language).flatMap(language => {
  const file = `node_modules/rn-emoji-keyboard/src/translation/${language === Language.NB ? 'no' : language}.ts`
  return existsSync(file) ? [[language, require(resolve(file)).default]] : []
})

const categories: Category[] = require('rn-emoji-keyboard/src/assets/emojis.json')
const emojis = categories.flatMap(({ data }) => data)
mkdirSync(folder, { recursive: true })
write('titles', Object.fromEntries(titles))
write(
  'en',
  Object.fromEntries(
    categories.map(({ title, data }) => [
      title,
      Object.fromEntries(
        data.map(({ emoji, name, keywords = [] }) => [
          emoji,
          unique([name, ...keywords.map(word => word.replaceAll('_', ' '))]),
        ]),
      ),
    ]),
  ),
)

for (const language of Object.values(Language)) {
  if (language === Language.EN) continue
  const path = `annotations/${unicodeNames[language] ?? language}/annotations.json`
  const { annotations }: Annotations = JSON.parse(
    readFileSync(require.resolve(`cldr-annotations-full/${path}`), 'utf8'),
  )
  const words = emojis.flatMap(({ emoji }) => {
    // The Unicode data omits the character that requests a coloured picture.
    const found =
      annotations.annotations[emoji] ?? annotations.annotations[emoji.replace('\ufe0f', '')]
    return found ? [[emoji, unique([...(found.tts ?? []), ...(found.default ?? [])])]] : []
  })
  write(language, Object.fromEntries(words))
}
