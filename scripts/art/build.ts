// Renders the pictures of art/ and writes the tables through which the app names them.
// `npm run art -- WORD` renders only the pictures whose name contains the word.
import { execFileSync } from 'node:child_process'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { animations } from '#art/animations'
import { appIcons } from '#art/app-icon'
import { fileNameOf } from '#art/file-names'
import { manifest } from '#art/manifest'
import type { Picture } from '#art/picture'
import { videos } from '#art/videos'
import { writeMascotIcons } from './mascot-icons'
import { writeMascotSheet } from './mascot-sheet'
import { render } from './render'
import { writeStandIn } from './stand-in-video'

const assets = join(process.cwd(), 'src/assets')
const images = join(assets, 'resources/images')
const wanted = process.argv[2]
const folders = { ...manifest, app: appIcons }

const encode = async (picture: Picture, file: string): Promise<Buffer> => {
  const drawn = await render(picture)
  return file.endsWith('.jpg')
    ? drawn.flatten({ background: '#FFFFFF' }).jpeg({ quality: 82, mozjpeg: true }).toBuffer()
    : drawn.png({ palette: true, quality: 92, effort: 8, dither: 0.6 }).toBuffer()
}

const writeChanged = (file: string, content: Buffer) => {
  if (existsSync(file) && readFileSync(file).equals(content)) return
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, content)
}

const renderPictures = async () => {
  const jobs = Object.entries(folders).flatMap(([folder, pictures]) =>
    Object.entries(pictures)
      .filter(([name]) => !wanted || name.toLowerCase().includes(wanted.toLowerCase()))
      .map(([name, picture]) => ({ file: join(images, folder, fileNameOf(name)), picture })),
  )
  await Promise.all(
    jobs.map(async ({ file, picture }) => writeChanged(file, await encode(picture, file))),
  )
  console.log(`${jobs.length} pictures rendered`)
}

const removeUnnamed = () => {
  const named = new Set(
    Object.entries(folders).flatMap(([folder, pictures]) =>
      Object.keys(pictures).map(name => join(folder, fileNameOf(name))),
    ),
  )
  for (const file of readdirSync(images, { recursive: true, encoding: 'utf8' }))
    if (/\.(png|jpg)$/.test(file) && !named.has(file)) rmSync(join(images, file))
}

const renderVideos = async () => {
  for (const [language, table] of Object.entries(videos))
    for (const video of Object.values(table)) {
      const file = join(assets, 'resources/videos', language, `${video.file}.mp4`)
      if (!existsSync(file)) await writeStandIn(file, video)
    }
}

const writeAnimations = () => {
  for (const [name, animation] of Object.entries(animations))
    writeFileSync(join(assets, 'resources/animations', `${name}.json`), JSON.stringify(animation))
}

type Table = { constant: string; files: Record<string, string> }

const writeTables = (file: string, comment: string, tables: Table[]) => {
  const imports = tables.flatMap(({ files }) =>
    Object.entries(files).map(([name, path]) => `import ${name} from './resources/${path}'`),
  )
  const constants = tables.map(
    ({ constant, files }) =>
      `export const ${constant} = {${Object.keys(files).join(',')}} as const`,
  )
  const target = join(assets, file)
  writeFileSync(
    target,
    `// Written by \`npm run art\` from the manifest in art/.\n${imports.join('\n')}\n\n/** ${comment} */\n${constants.join('\n\n')}\n`,
  )
  execFileSync('npx', ['biome', 'check', '--write', target], { stdio: 'ignore' })
}

const imageFiles = (folder: string) =>
  Object.fromEntries(
    Object.keys(manifest[folder]).map(name => [name, `images/${folder}/${fileNameOf(name)}`]),
  )

const writeAllTables = () => {
  writeTables('images.ts', 'Pictures that are the same in every interface language.', [
    { constant: 'commonImages', files: imageFiles('common') },
  ])
  for (const language of Object.keys(manifest).filter(folder => folder !== 'common')) {
    const films = Object.entries(videos[language] ?? {}).map(([name, video]) => [
      name,
      `videos/${language}/${video.file}.mp4`,
    ])
    writeTables(`media-${language}.ts`, 'Pictures and videos made for one interface language.', [
      { constant: `${language}Images`, files: imageFiles(language) },
      ...(films.length
        ? [{ constant: `${language}Videos`, files: Object.fromEntries(films) }]
        : []),
    ])
  }
}

const build = async () => {
  await renderPictures()
  removeUnnamed()
  await renderVideos()
  writeAnimations()
  await writeMascotIcons()
  writeMascotSheet()
  writeAllTables()
}

build()
