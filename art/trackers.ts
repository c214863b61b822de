/** What a tracker records, without words: the same pictures serve all languages. */
import { lettering } from './lettering'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed } from './shapes'

const ink = '#3C3F42'
const faint = '#DDE5E0'
const green = '#18CD72'

const box = (x: number, y: number, width: number, height: number, color: string, radius = 12) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${color}"/>`

/** Stands for a line of text. */
const words = (x: number, y: number, width: number) => box(x, y, width, 8, faint, 4)

/**
 * The background comes first, so the body is painted over it.
 */
const page = (width: number, height: number, body: string): Drawing => ({
  viewBox: `0 0 ${width} ${height}`,
  body: `<rect width="${width}" height="${height}" fill="#EDFBF3"/>${body}`,
})

/** A row of the home table whose record cell has a number below its emoji. */
const row = (y: number, length: number, icon: string, value: string) => `
  ${box(24, y, 290, 66, '#FFF')}${words(42, y + 29, length)}
  <path d="M240 ${y}V${y + 66}" stroke="${faint}" stroke-width="1.5"/>
  ${emoji(icon, 277, y + 24, 26)}${lettering(value, 277, y + 56, 14, ink)}`

/**
 * Rows start 78 apart and are 66 high, which leaves 12 between the cards.
 */
const pagesRead = page(
  338,
  279,
  `${row(28, 120, 'books', '32')}${row(106, 160, 'books', '18')}${row(184, 90, 'books', '45')}`,
)

/**
 * The card grows with the height and fills up with text lines.
 */
const longMemo = (height: number): Drawing => {
  // The 150 covers the heading and the margins: a height of 279 gives 5 lines, the last at 208,
  // well above the card's end at 255. Below 150 the length turns negative, which Array.from treats
  // as 0. The four widths repeat, so the index always finds one.
  const lines = Array.from({ length: Math.floor((height - 150) / 24) }, (_, index) =>
    words(48, 112 + 24 * index, [242, 220, 236, 180][index % 4]!),
  )
  return page(
    338,
    height,
    `${box(24, 24, 290, height - 48, '#FFF')}${emoji('open-book', 66, 64, 40)}
      ${lettering('32', 108, 72, 22, green)}${lines.join('')}`,
  )
}

/** The pages of a month add up. */
const pagesOfMonth = (): Drawing => {
  // Pages for each day, 269 in total. Both charts and the printed number come from this list, so
  // they agree.
  const days = [12, 30, 0, 24, 45, 18, 32, 8, 0, 40, 26, 34]
  const total = days.reduce((sum, pages) => sum + pages)
  // Running total for the line below, separate from the parameter of the same name in `reduce`.
  let sum = 0
  // Relies on `map` going through the days in order. The line starts at about 474 after 12 pages
  // and reaches 350 when the sum equals the total; a day with 0 pages keeps it level.
  const line = days.map((pages, index) => {
    sum += pages
    return `${44 + index * 23} ${480 - (sum / total) * 130}`
  })
  // Bars stand on 264 and grow upwards, since y counts down: 45 pages give a height of 117 and a
  // top of 147. Their middles fall within half a unit of the line's points.
  const bars = days.map((pages, index) =>
    box(36 + index * 23, 264 - pages * 2.6, 15, pages * 2.6, green, 4),
  )
  // The pale area uses the same points as the line and is then closed along 494, so the two cannot
  // drift apart.
  return page(
    338,
    547,
    `${box(20, 24, 298, 268, '#FFF')}${emoji('books', 52, 64, 34)}${lettering(String(total), 104, 74, 30, ink)}
      ${bars.join('')}<path d="M36 266H306" stroke="${faint}" stroke-width="2"/>
      ${box(20, 312, 298, 206, '#FFF')}
      <path d="M${line.join('L')}V494H44Z" fill="${green}" opacity=".14"/>
      <path d="M${line.join('L')}" fill="none" stroke="${green}" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>`,
  )
}

/** Seven days side by side, each with the minute at which it was done. */
const week = (): Drawing => {
  // Each list needs seven entries, as the position in it picks the day's column.
  const habits = [
    { icon: 'alarm-clock', times: ['7:02', '6:58', '7:10', '', '7:05', '8:20', '8:41'] },
    { icon: 'lemon', times: ['13:32', '', '13:05', '12:58', '13:20', '', '13:11'] },
    { icon: 'flexed-biceps', times: ['', '18:45', '', '18:52', '', '10:30', ''] },
  ]
  // The card is put before its cells, or it would cover them.
  const cells = habits.flatMap(({ icon, times }, habit) => [
    box(16, 20 + habit * 80, 448, 74, '#FFF'),
    ...times.map((time, day) => {
      const [x, y] = [48 + day * 64, 20 + habit * 80]
      // A day without a time gets a dot halfway down the 74-unit card, which keeps its column
      // visible.
      return time
        ? `${emoji(icon, x, y + 28, 28)}${lettering(time, x, y + 62, 14, ink)}`
        : `<circle cx="${x}" cy="${y + 37}" r="5" fill="${faint}"/>`
    }),
  ])
  return page(480, 274, cells.join(''))
}

/** A score, how it feels, and how the scores go on. */
const condition = (): Drawing => {
  const scores = Array.from({ length: 7 }, (_, index) => {
    const x = 42 + index * 30.5
    // Index 4 is the score 5, as the labels count from 1.
    const isChosen = index === 4
    return `<circle cx="${x}" cy="66" r="13" fill="${isChosen ? green : '#F1F4F2'}"/>
      ${lettering(String(index + 1), x, 71, 14, isChosen ? '#FFF' : '#93999F')}`
  })
  const moods = ['beaming-face-with-smiling-eyes', 'relieved-face', 'pensive-face', 'angry-face']
  const faces = moods.map((mood, index) => {
    const x = 22 + index * 57
    // The first two moods are tinted yellow, the others grey.
    const color = index < 2 ? '#FFE9A8' : '#F1F4F2'
    return `${box(x, 128, 50, 40, color, 20)}${emoji(mood, x + 25, 148, 26)}`
  })
  // Smaller numbers lie higher in the picture. The last point is (231, 310), where the circle that
  // ends the line is placed by hand, so changing the last value means moving the circle.
  const line = [40, 26, 44, 18, 30, 12, 20]
    .map((height, index) => `${36 + index * 32.5} ${290 + height}`)
    .join('L')
  return page(
    266,
    381,
    `${box(14, 22, 238, 80, '#FFF')}${words(28, 36, 90)}${scores.join('')}
      ${box(14, 114, 238, 68, '#FFF')}${faces.join('')}
      ${box(14, 194, 238, 66, '#FFF')}${words(28, 210, 200)}${words(28, 230, 140)}
      ${box(14, 272, 238, 88, '#FFF')}
      <path d="M${line}" fill="none" stroke="${green}" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>
      ${placed(`<circle r="8" fill="#FFF" stroke="${green}" stroke-width="5"/>`, { x: 231, y: 310 })}`,
  )
}

/**
 * The sizes repeat those of each drawing's own page and have to change together with them.
 */
export const trackerPictures: Pictures = {
  bookTrackPreviewImage1: picture(338, 279, pagesRead, 2),
  bookTrackPreviewImage3: picture(338, 547, pagesOfMonth(), 2),
  timeStampTrackPreviewWeekView: picture(480, 274, week(), 2),
}

/** Languages differ in the room that the memo's picture has. */
export const trackerPreviews = (memoHeight: number): Pictures => ({
  bookTrackPreviewImage2: picture(338, memoHeight, longMemo(memoHeight), 2),
  conditionCheckPreviewImage: picture(266, 381, condition(), 2),
})
