/*
 * Builds the logos, the service marks and the login pictures as SVG and collects them in one table
 * of name, size and drawing. The service marks come from installed icon packages; the logo and the
 * dashboard combine the mascot with lettering, emoji and plain shapes. Everything is drawn while
 * the module loads, so an icon file that can't be read stops the import, and the relative paths
 * need the project root as working directory.
 */
import { readFileSync } from 'node:fs'
import { icons as logos } from '@iconify-json/logos'
import { lettering } from './lettering'
import { figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed, seeded } from './shapes'

/** The official logos of other services, in the button's colour. */
const mark = (name: string, color: string): Drawing => {
  const file = readFileSync(`node_modules/simple-icons/icons/${name}.svg`, 'utf8')
  // Keeps the shape and drops the file's outer svg tag and title, so that the new group's fill can
  // colour it.
  const path = /<path.*\/>/.exec(file)?.[0]
  return { viewBox: '0 0 24 24', body: `<g fill="${color}">${path}</g>` }
}

/**
 * Moves the middle of the 200-unit field to the origin. The logo can then place the head by its
 * middle: at scale 0.2 the field is 40 units wide around (19, 33).
 */
const head = placed(figure('calm', 'none', 'none'), { x: -100, y: -100 })

const logo = (color: string): Drawing => ({
  viewBox: '0 0 170 70',
  body: `${placed(head, { x: 19, y: 33, scale: 0.2 })}${lettering('Dayvantor', 106, 43, 25, color)}`,
})

const nameMark: Drawing = { body: lettering('Dayvantor', 0, 0, 60, '#93999F') }

/**
 * Emoji, circle colour and length of the upper bar. The lower bar gets 0.6 of that length, so 96
 * gives 57.6.
 */
const habits = [
  ['sun', '#FFE9A8', 96],
  ['droplet', '#CFE6FF', 72],
  ['open-book', '#FFD9E2', 112],
] as const

/** Three habits, two of them done, and the happy mascot. */
const dashboard: Drawing = {
  viewBox: '0 0 360 230',
  body: `${habits
    .map(([object, color, width], index) => {
      const y = 20 + index * 62
      const done = index < 2
      return `<rect x="${34 + index * 8}" y="${y + 3}" width="226" height="52" rx="18" fill="#191B1D" opacity=".06"/>
          <rect x="${34 + index * 8}" y="${y}" width="226" height="52" rx="18" fill="#FFF" stroke="#EDEFF0"/>
          ${placed(
            `<circle cx="28" cy="26" r="17" fill="${color}"/>${emoji(object, 28, 26, 22)}
            <rect x="56" y="17" width="${width}" height="8" rx="4" fill="#CBCFD3"/><rect x="56" y="31" width="${width * 0.6}" height="6" rx="3" fill="#EDEFF0"/>
            <circle cx="198" cy="26" r="13" fill="${done ? '#18CD72' : '#EDEFF0'}"/>
            ${done ? '<path d="M192 26l4.5 5 8 -9" fill="none" stroke="#FFF" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round"/>' : ''}`,
            { x: 34 + index * 8, y },
          )}`
    })
    .join('')}
    ${placed(figure('joy', 'out', 'high'), { x: 232, y: 98, scale: 0.6 })}
    ${emoji('sparkles', 306, 70, 34)}`,
}

/**
 * Steps of 7 through these 18 names reach each one before any repeats, because 7 and 18 share no
 * factor. With 21 names, only 3 would show.
 */
const scattered = [
  ...['sun', 'droplet', 'open-book', 'running-shoe', 'seedling', 'alarm-clock', 'green-salad'],
  ...['musical-note', 'star', 'pencil', 'four-leaf-clover', 'hot-beverage', 'sparkling-heart'],
  ...['bed', 'bicycle', 'paw-prints', 'kiwi-fruit', 'crescent-moon'],
]

/** Emoji in loose rows, faint enough to put text over them. */
const emojiRain = (): string => {
  // Each emoji takes four numbers from this one generator: sideways shift, tilt, vertical shift,
  // size. An extra call or another order changes the emoji after it.
  const random = seeded(11)
  return Array.from({ length: 60 }, (_, index) => {
    // Index 7 is column 2 of row 1. Odd rows start 34 further right, so x is 40 + 156 + 34 = 230,
    // give or take 12.
    const [column, row] = [index % 5, Math.floor(index / 5)]
    const x = 40 + column * 78 + (row % 2 ? 34 : 0) + random(-12, 12)
    const object = scattered[(index * 7) % scattered.length] ?? 'star'
    const place = { rotate: random(-24, 24), opacity: 0.22 }
    return emoji(object, x, 34 + row * 71 + random(-12, 12), random(22, 32), place)
  }).join('')
}

export const brandPictures: Pictures = {
  MailIcon: picture(20, 20, {
    viewBox: '0 0 20 20',
    body: `<g fill="none" stroke="#494D51" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round"><rect x="2" y="4" width="16" height="12.5" rx="2.8"/><path d="M2.6 6L10 11.500L17.4 6"/></g>`,
  }),
  lineIcon: picture(20, 20, mark('line', '#FFFFFF')),
  GoogleIcon: picture(20, 20, { viewBox: '0 0 256 262', body: logos.icons['google-icon'].body }),
  AppleIcon: picture(30, 30, mark('apple', '#FFFFFF')),
  FacebookIcon: picture(20, 20, mark('facebook', '#FFFFFF')),
  loginDashboard: picture(360, 230, dashboard, 2.5),
  signInBackgroundEmoji: picture(390, 844, { viewBox: '0 0 390 844', body: emojiRain() }, 1.5),
  xLogo: picture(24, 24, mark('x', '#FFFFFF')),
  logoIcon: picture(170, 70, logo('#191B1D')),
  logoDarkIcon: picture(180, 70, logo('#FFFFFF')),
  dayvantorGrayIcon: picture(53, 22, nameMark),
}
