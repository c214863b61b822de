// Renders the pictures of art/ and writes the modules in src/assets that import them. `npm run art
// -- WORD` renders only the pictures whose name contains the word.
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { animations } from '#art/animations'
import type { Picture } from '#art/picture'
import { allFiles, drawings, resources } from './files'
import { writeMascotIcons } from './mascot-icons'
import { writeMascotSheet } from './mascot-sheet'
import { render } from './render'
import { writeTables } from './tables'

const wanted = process.argv[2] ?? ''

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
  const jobs = drawings.filter(({ name }) => name.toLowerCase().includes(wanted.toLowerCase()))
  await Promise.all(
    jobs.map(async ({ file, picture }) =>
      writeChanged(join(resources, file), await encode(picture, file)),
    ),
  )
  console.log(`${jobs.length} pictures rendered`)
}

const removeUnnamed = () => {
  const named = new Set(allFiles)
  for (const file of readdirSync(resources, { recursive: true, encoding: 'utf8' }))
    if (/\.(png|jpg|mp4)$/.test(file) && !named.has(file)) rmSync(join(resources, file))
}

const writeAnimations = () => {
  for (const [name, animation] of Object.entries(animations))
    writeFileSync(join(resources, 'animations', `${name}.json`), JSON.stringify(animation))
}

const build = async () => {
  await renderPictures()
  removeUnnamed()
  writeAnimations()
  await writeMascotIcons()
  writeMascotSheet()
  writeTables()
}

build()
