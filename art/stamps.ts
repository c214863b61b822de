/*
 * Draws round badges with a scalloped rim, an emoji and often a number. Tables name the stamps,
 * `draw` turns an entry into SVG, and `pictures` makes an earned and a faded version of it.
 * Milestones skip that last step and get the earned version only. The tables are drawn while the
 * module loads, so a motif that the emoji set lacks makes the import fail.
 */
import { lettering } from './lettering'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, round } from './shapes'

/** The colours of ring, background and text for each kind of stamp. */
const inks = {
  routine: ['#8CCB3F', '#F0FAD9', '#4C7A12'],
  light: ['#2CCB7C', '#DDFBEA', '#07743D'],
  shortMemo: ['#5AA5F5', '#E3F0FF', '#1B5FB0'],
  longMemo: ['#A68BEF', '#F0EAFF', '#5D3DB4'],
  diary: ['#FF92AE', '#FFEAF0', '#B93A60'],
  habits: ['#45C4BE', '#DEF8F6', '#12736E'],
  friends: ['#FFB938', '#FFF4D6', '#94600A'],
  hidden: ['#6D7BD8', '#E8EBFF', '#35439E'],
} as const

/**
 * The label decides the layout: without one the emoji is larger and sits in the centre, with one
 * it moves up to make room for the number.
 */
interface Stamp {
  ink: keyof typeof inks
  motif: string
  label?: string
}

/**
 * The label is a string even for numbers, because its length sets the width of the plate behind
 * it.
 */
const stamp = (ink: Stamp['ink'], motif: string, label?: string): Stamp => ({ ink, motif, label })

const scallops = 16
/**
 * Sixteen circles of radius 9, one every 22.5 degrees at 40 from the centre. Neighbours are about
 * 15.6 apart, less than their width of 18, so the rim has no gaps, and it reaches 49 from the
 * centre, just inside the 100-unit box. Index 0 lies at (90, 50) and index 4 at (50, 90).
 */
const edge = Array.from({ length: scallops }, (_, index) => {
  const turn = (index * 2 * Math.PI) / scallops
  return `<circle cx="${round(50 + Math.cos(turn) * 40)}" cy="${round(50 + Math.sin(turn) * 40)}" r="9"/>`
}).join('')

/**
 * The rim's circles have no colour of their own and take it from the group around them.
 */
const draw = ({ ink, motif, label }: Stamp): Drawing => {
  const [ring, ground, letters] = inks[ink]
  // Room for the ends plus 9.5 for each character: "10" gives 33 and "1000" gives 52. Half of it
  // is taken off 50 below to keep the plate centred.
  const labelWidth = 14 + (label?.length ?? 0) * 9.5
  return {
    viewBox: '0 0 100 100',
    body: `<g fill="${ring}">${edge}<circle cx="50" cy="50" r="42"/></g>
      <circle cx="50" cy="50" r="36" fill="${ground}"/>
      ${emoji(motif, 50, label ? 44 : 50, label ? 44 : 50)}
      ${
        label
          ? `<rect x="${50 - labelWidth / 2}" y="73" width="${labelWidth}" height="22" rx="11" fill="#FFF" stroke="${ring}" stroke-width="3"/>
            ${lettering(label, 50, 89.6, 16, letters)}`
          : ''
      }`,
  }
}

/** A stamp that is not earned yet: grey, and faint on dark backgrounds as well. */
export const fade = ({ viewBox, body }: Drawing): Drawing => ({
  viewBox,
  body: `<filter id="grey"><feColorMatrix values="
      .22 .42 .08 0 .26  .22 .42 .08 0 .27  .22 .42 .08 0 .28  0 0 0 .6 0"/></filter>
    <g filter="url(#grey)">${body}</g>`,
})

/**
 * Keys leave out the ending, which `pictures` adds last: routine10Complete becomes
 * routine10CompleteIcon and routine10CompleteInactiveIcon. The start of a key matters too, since
 * `size` reads it to choose the larger format.
 */
const withIcon: Record<string, Stamp> = {
  routine10Complete: stamp('routine', 'seedling', '10'),
  routine30Complete: stamp('routine', 'herb', '30'),
  routine100Complete: stamp('routine', 'potted-plant', '100'),
  routine300Complete: stamp('routine', 'tulip', '300'),
  trafficLightGreen1Complete: stamp('light', 'sun-behind-cloud', '1'),
  trafficLightGreen3Complete: stamp('light', 'sun', '3'),
  trafficLightGreen10Complete: stamp('light', 'rainbow', '10'),
  trafficLightGreen50Complete: stamp('light', 'glowing-star', '50'),
  shortMemo3Complete: stamp('shortMemo', 'pencil', '3'),
  shortMemo20Complete: stamp('shortMemo', 'memo', '20'),
  longMemo3Complete: stamp('longMemo', 'page-facing-up', '3'),
  longMemo20Complete: stamp('longMemo', 'scroll', '20'),
  dailyRetrospect3Write: stamp('diary', 'notebook-with-decorative-cover', '3'),
  dailyRetrospect10Write: stamp('diary', 'open-book', '10'),
  routine8Have: stamp('habits', 'bento-box', '8'),
  routine2Delete: stamp('habits', 'broom', '2'),
  recurrenceByTimesOrDaysUse: stamp('habits', 'spiral-calendar'),
  routine15Have: stamp('habits', 'backpack', '15'),
  inviteFriends1Complete: stamp('friends', 'love-letter', '1'),
  inviteFriends3Complete: stamp('friends', 'balloon', '3'),
  inviteFriends5Complete: stamp('friends', 'birthday-cake', '5'),
  inviteFriends10Complete: stamp('friends', 'party-popper', '10'),
  secretRoutineHave: stamp('hidden', 'locked-with-key'),
  customDailyRetrospectHave: stamp('diary', 'artist-palette'),
  secretDailyRetrospectHave: stamp('hidden', 'key'),
  userRestComplete: stamp('shortMemo', 'beach-with-umbrella'),
  mysteryModalSee: stamp('hidden', 'crystal-ball'),
}

/** Stamps whose pictures have names without the suffix "Icon". */
const withoutIcon: Record<string, Stamp> = {
  routine350Complete: stamp('routine', 'sunflower', '350'),
  routine500Complete: stamp('routine', 'deciduous-tree', '500'),
  routine700Complete: stamp('routine', 'red-apple', '700'),
  routine1000Complete: stamp('routine', 'trophy', '1000'),
  trafficLightGreen70Complete: stamp('light', 'rocket', '70'),
  trafficLightGreen100Complete: stamp('light', 'sports-medal', '100'),
  trafficLightGreen200Complete: stamp('light', 'ringed-planet', '200'),
  trafficLightGreen500Complete: stamp('light', 'gem-stone', '500'),
  shortMemo50Complete: stamp('shortMemo', 'speech-balloon', '50'),
  longMemo50Complete: stamp('longMemo', 'books', '50'),
}

/** Green days that are celebrated but give no stamp. */
const milestones: Record<string, Stamp> = {
  trafficLightGreen30Complete: stamp('light', 'star', '30'),
  trafficLightGreen777Complete: stamp('light', 'four-leaf-clover', '777'),
  trafficLightGreen1000Complete: stamp('light', 'crown', '1000'),
}

/** Green-day stamps are also shown in a larger size when they are earned. */
const size = (name: string) => (name.startsWith('trafficLight') ? 108 : 72)

/**
 * Faded versions stay at 72 even for green-day stamps, whose earned versions are 108. An empty
 * ending gives names such as routine350Complete and routine350CompleteInactive.
 */
const pictures = (stamps: Record<string, Stamp>, ending: string): Pictures =>
  Object.fromEntries(
    Object.entries(stamps).flatMap(([name, stamp]) => [
      [`${name}${ending}`, picture(size(name), size(name), draw(stamp))],
      [`${name}Inactive${ending}`, picture(72, 72, fade(draw(stamp)))],
    ]),
  )

/**
 * In a spread a later key replaces an equal earlier one without warning, so a name must not occur
 * in two tables with the same ending.
 */
export const stampsPictures: Pictures = {
  ...pictures(withIcon, 'Icon'),
  ...pictures(withoutIcon, ''),
  ...Object.fromEntries(
    Object.entries(milestones).map(([name, stamp]) => [
      `${name}Icon`,
      picture(108, 108, draw(stamp)),
    ]),
  ),
}
