// Puts pictures side by side on white and on dark, for a visual check: `npx tsx
// scripts/art/contact-sheet.ts OUTPUT.png WORD…` takes pictures whose names contain a word.
import { join } from 'node:path'
import sharp from 'sharp'
import { fileNameOf } from '#art/file-names'
import { manifest } from '#art/manifest'

const [output, ...words] = process.argv.slice(2)
const cell = 150
const perRow = 11

const draw = async () => {
  // A name needs to contain just one of the words, in upper or lower case.
  const names = Object.keys(manifest).filter(name =>
    words.some(word => name.toLowerCase().includes(word.toLowerCase())),
  )
  const rows = Math.ceil(names.length / perRow)
  // `Promise.all` keeps the order of the names, so a picture has the same index in both halves.
  const pictures = await Promise.all(
    names.map(name =>
      sharp(join('src/assets/resources/images/common', fileNameOf(name)))
        .resize(cell - 14, cell - 14, { fit: 'inside', withoutEnlargement: true })
        .toBuffer(),
    ),
  )
  // `shift` counts rows. Pictures are at most 136 wide in a cell of 150, which leaves 7 on each
  // side. Index 12 goes to left 157 and top 157; with a shift of 2, its top is 457.
  const place = (input: Buffer, index: number, shift: number) => ({
    input,
    left: (index % perRow) * cell + 7,
    top: (Math.floor(index / perRow) + shift) * cell + 7,
  })
  const dark = await sharp({
    create: { width: perRow * cell, height: rows * cell, channels: 3, background: '#1C1D1F' },
  })
    .png()
    .toBuffer()
  // The sheet is white and twice as high. The dark half must come first in the list, or it would
  // cover the lower pictures.
  await sharp({
    create: { width: perRow * cell, height: rows * 2 * cell, channels: 3, background: '#FFFFFF' },
  })
    .composite([
      { input: dark, left: 0, top: rows * cell },
      ...pictures.map((input, index) => place(input, index, 0)),
      ...pictures.map((input, index) => place(input, index, rows)),
    ])
    .png()
    .toFile(output)
}

draw()
