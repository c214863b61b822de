import { figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed, seeded } from './shapes'

const colors = ['#FF7F6B', '#FFCB3D', '#5B8DEF', '#7BE0AE', '#C9A5F5']

/** A wide band of confetti. Its middle stays empty for the badge in front of it. */
const paperBand = (): Drawing => {
  const random = seeded(21)
  const pieces = Array.from({ length: 26 }, (_, index) => {
    const left = index % 2 === 0
    const away = random(0, 74)
    const shape =
      index % 3 === 0 ? '<circle r="2.6"' : '<rect x="-2" y="-4.5" width="4" height="9" rx="1.5"'
    return placed(`${shape} fill="${colors[index % colors.length]}"/>`, {
      x: left ? 6 + away : 204 - away,
      y: random(5, 40),
      rotate: random(0, 180),
    })
  })
  return { viewBox: '0 0 210 45', body: pieces.join('') }
}

const cloud = (x: number, y: number, scale: number, color: string) =>
  placed(
    `<path d="M-26 10C-36 10 -36 -4 -25 -4C-24 -16 -8 -19 -2 -10C6 -17 20 -12 19 -2C31 -3 31 10 21 10Z" fill="${color}"/>`,
    { x, y, scale },
  )

interface Rest {
  sky: string
  hills: [string, string]
  above: string
}

/** The mascot asleep on a hill. The text goes in the sky. */
const rest = ({ sky, hills: [far, near], above }: Rest): Drawing => ({
  viewBox: '0 0 390 164',
  body: `<rect width="390" height="164" fill="${sky}"/>${above}
    <path d="M0 128Q80 92 170 118T390 104V164H0Z" fill="${far}"/>
    ${placed(figure('asleep', 'belly', 'belly'), { x: 163, y: 80, scale: 0.32 })}
    <path d="M0 146Q120 122 220 140T390 134V164H0Z" fill="${near}"/>
    ${emoji('tent', 300, 122, 40)}${emoji('evergreen-tree', 74, 114, 38)}${emoji('evergreen-tree', 50, 122, 28)}`,
})

const stars = (): string => {
  const random = seeded(4)
  return Array.from(
    { length: 24 },
    () =>
      `<circle cx="${random(6, 384).toFixed(1)}" cy="${random(6, 96).toFixed(1)}" r="${random(0.7, 1.7).toFixed(1)}" fill="#FFF" opacity=".7"/>`,
  ).join('')
}

interface Meadow {
  air: string
  glows: [string, string]
  clouds: string
  hills: [string, string]
}

/** Hills under a calm sky, as a background for text. */
const meadow = ({ air, glows, clouds, hills: [far, near] }: Meadow): Drawing => ({
  viewBox: '0 0 390 844',
  body: `<rect width="390" height="844" fill="${air}"/>
    <circle cx="330" cy="90" r="120" fill="${glows[0]}"/><circle cx="40" cy="330" r="90" fill="${glows[1]}"/>
    ${cloud(76, 96, 0.9, clouds)}${cloud(322, 214, 1.2, clouds)}${cloud(60, 420, 1, clouds)}
    <path d="M0 690Q110 620 220 668T390 640V844H0Z" fill="${far}"/>
    <path d="M0 752Q130 690 250 734T390 716V844H0Z" fill="${near}"/>
    ${emoji('seedling', 52, 724, 34)}${emoji('tulip', 336, 712, 36)}${emoji('seedling', 300, 730, 22)}`,
})

const byDay: Meadow = {
  air: '#F3FDF7',
  glows: ['#E3FAEC', '#EAFBF1'],
  clouds: '#FFFFFF',
  hills: ['#D3F6E1', '#B9EFCF'],
}

const byNight: Meadow = {
  air: '#19221F',
  glows: ['#1C2B25', '#1B2722'],
  clouds: '#25342E',
  hills: ['#1C3B2E', '#1F4A37'],
}

const figures: Drawing = {
  viewBox: '0 0 360 544',
  body: `<g fill="#18CD72"><circle cx="62" cy="70" r="86" opacity=".07"/><circle cx="318" cy="214" r="104" opacity=".06"/>
    <circle cx="54" cy="392" r="92" opacity=".05"/><circle cx="300" cy="492" r="60" opacity=".08"/></g>`,
}

const leaf = (x: number, y: number, rotate: number) =>
  placed('<path d="M0 0C5 -7 5 -15 0 -21C-5 -15 -5 -7 0 0Z" fill="#F2B632"/>', { x, y, rotate })

const branch = `<path d="M44 52C20 44 10 26 18 4" fill="none" stroke="#DD9C1E" stroke-width="2.4" stroke-linecap="round"/>
  ${leaf(18, 8, 12)}${leaf(15.5, 20, -52)}${leaf(16, 19, 46)}${leaf(18, 31, -68)}${leaf(19, 31, 34)}${leaf(25, 41, -86)}${leaf(26, 42, 18)}${leaf(35, 49, -108)}${leaf(36, 49, 2)}`

export const backgroundsPictures: Pictures = {
  celebrateBackground: picture(210, 45, paperBand()),
  restBackground: picture(
    390,
    164,
    rest({
      sky: '#DDF3FF',
      hills: ['#BDEBCB', '#93DDAF'],
      above: `${emoji('sun', 346, 34, 40)}${cloud(60, 40, 1, '#FFF')}${cloud(250, 70, 0.7, '#FFF')}`,
    }),
  ),
  restBackgroundDark: picture(
    390,
    164,
    rest({
      sky: '#17223B',
      hills: ['#1F4A45', '#17382F'],
      above: `${stars()}${emoji('crescent-moon', 344, 36, 38)}`,
    }),
  ),
  routineShoppingOnboardingBackground: picture(390, 844, meadow(byDay), 2),
  routineShoppingOnboardingBackgroundDark: picture(390, 844, meadow(byNight), 2),
  introStep4Background: picture(360, 544, figures, 1.5),
  bayTreeLeft: picture(56, 56, { body: branch }),
  bayTreeRight: picture(56, 56, { body: placed(branch, { flip: true }) }),
}
