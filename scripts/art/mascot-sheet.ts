/*
 * Draws one SVG with a large calm figure on the left, a grid of smaller figures with their faces'
 * names, and a row of named colours below.
 */
import { writeFileSync } from 'node:fs'
import { coat, type Face, faces, figure } from '#art/mascot-parts'
import { placed } from '#art/shapes'

const title = (text: string, x: number, y: number) =>
  `<text x="${x}" y="${y}" font-family="DM Sans, sans-serif" font-size="13" fill="#7B8085" text-anchor="middle">${text}</text>`

/** Shows the mascot, its colours and its faces, as a reference for new poses. */
export const writeMascotSheet = () => {
  // Four faces fit in a row, so index 5 stands at x 480 and y 194. The sheet's size is fixed: a
  // third row would start at y 364 and run into the colours.
  const looks = (Object.keys(faces) as Face[]).map(
    (face, index) =>
      placed(figure(face), {
        x: 330 + (index % 4) * 150,
        y: 24 + Math.floor(index / 4) * 170,
        scale: 0.65,
      }) + title(face, 395 + (index % 4) * 150, 168 + Math.floor(index / 4) * 170),
  )
  const colors = Object.entries(coat).map(
    ([name, color], index) =>
      `<circle cx="${50 + index * 84}" cy="392" r="20" fill="${color}"/>${title(name, 50 + index * 84, 432)}`,
  )
  writeFileSync(
    'art/mascot-sheet.svg',
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 950 450"><rect width="950" height="450" fill="#FFF"/>
${placed(figure('calm'), { x: 20, y: 30, scale: 1.5 })}
${[...looks, ...colors].join('\n')}
</svg>
`,
  )
}
