/** Writes the modules in src/assets that import the pictures and videos. */
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { groupBy } from '#/domain/lists'
import { type Capture, captures, localized, pictureLanguages } from '#art/captures'
import { drawings } from './files'

type Entry = Pick<Capture, 'table' | 'name' | 'file'>

/**
 * A PNG of the table `common` belongs to `commonImages`, an MP4 to `commonVideos`.
 * `writeLocalized` imports by these names, so both writers must use this function.
 */
const constantOf = ({ table, file }: Entry) => table + (file.endsWith('.mp4') ? 'Videos' : 'Images')
const moduleOf = ({ table }: Pick<Entry, 'table'>) =>
  table === 'common' ? 'images' : `media-${table}`
const importAs = (name: string, { file }: Entry) => `import ${name} from './resources/${file}'`

function write(module: string, imports: string[], comment: string, code: string[]): void {
  const target = `src/assets/${module}.ts`
  writeFileSync(
    target,
    `// Written by \`npm run art\` from the manifest in art/.\n${imports.join('\n')}\n\n/** ${comment} */\n${code.join('\n\n')}\n`,
  )
  // The code above is written without regard to layout, and Biome formats it in place. Its output
  // is hidden, but a failing exit code still throws.
  execFileSync('npx', ['biome', 'check', '--write', target], { stdio: 'ignore' })
}

function writeTable(table: string, comment: string): void {
  const entries = [...drawings, ...captures].filter(entry => entry.table === table)
  const imports = entries.map(entry => importAs(entry.name, entry))
  // A table with pictures and videos gets two constants in one module. The names serve as both
  // import names and shorthand properties, so they must be valid identifiers.
  const constants = [...groupBy(entries, constantOf)].map(
    ([constant, held]) => `export const ${constant} = {${held.map(({ name }) => name)}} as const`,
  )
  write(moduleOf({ table }), imports, comment, constants)
}

function writeLocalized(): void {
  // One picture can occur in several languages and themes, so its import name needs both.
  const nameOf = ({ name, language, theme }: Capture) => `${name}_${language}_${theme}`
  // Many captures share a constant, and the set keeps its import from being repeated.
  const imports = new Set([
    ...localized.map(capture => `import { ${constantOf(capture)} } from './${moduleOf(capture)}'`),
    ...localized.map(capture => importAs(nameOf(capture), capture)),
  ])
  // The key is written as code, such as `commonImages.name`, so the finished map is looked up by
  // the original picture's imported value. Each row collects that picture's variants under keys
  // like `en-dark`.
  const rows = [...groupBy(localized, capture => `${constantOf(capture)}.${capture.name}`)].map(
    ([original, others]) =>
      `[${original}, {${others.map(capture => `'${capture.language}-${capture.theme}': ${nameOf(capture)}`)}}]`,
  )
  write('localized', [...imports], 'Pictures of the app in other languages and themes.', [
    `export const localized = new Map<number, Partial<Record<string, number>>>([${rows}])`,
  ])
}

export function writeTables(): void {
  writeTable('common', 'Pictures that are the same in every interface language.')
  for (const language of pictureLanguages)
    writeTable(language, 'Pictures and videos made for one interface language.')
  writeLocalized()
}
