/*
 * Draws the streak symbols around the origin, not from a corner, so the parts can be stacked
 * without being moved. Fire and shield parts are shared between pictures, and the grey fire is the
 * coloured one passed through the stamps' `fade`.
 */
import { type Drawing, type Pictures, picture } from './picture'
import { emoji } from './shapes'
import { shieldPath } from './shield'
import { fade } from './stamps'

const fire: Drawing = { body: emoji('fire', 0, 0, 160) }

const tick = (width: number) =>
  `<path d="M-18 0L-6 13L19 -14" fill="none" stroke="#FFF" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/**
 * The darker right half repeats the right-hand curves of `shieldPath` by hand, so a change to that
 * outline has to be made here too.
 */
const shield = `<path d="${shieldPath}" fill="#6397FF"/>
  <path d="M0 -50C14 -38 30 -33 42 -33V2C42 26 22 42 0 50Z" fill="#4C82F0"/>
  <path d="M0 -38C11 -29 22 -25 32 -24V2C32 19 17 31 0 38C-17 31 -32 19 -32 2V-24C-22 -25 -11 -29 0 -38Z" fill="#8FB5FF"/>`

/**
 * A lit lamp gets a glow behind it and a highlight in front.
 */
const lamp = (y: number, color: string, on: boolean) =>
  `${on ? `<circle cy="${y}" r="19" fill="${color}" opacity=".3"/>` : ''}
  <circle cy="${y}" r="14" fill="${color}"/>
  ${on ? `<ellipse cx="-5" cy="${y - 6}" rx="4.5" ry="3" fill="#FFF" opacity=".8"/>` : ''}`

/**
 * The lamps sit 36 apart, and only the lowest is lit.
 */
const trafficLight = `<rect x="-26" y="-62" width="52" height="124" rx="26" fill="#34373A"/>
  <rect x="-26" y="-62" width="52" height="124" rx="26" fill="none" stroke="#64686C" stroke-width="3"/>
  ${lamp(-36, '#7A4A46', false)}${lamp(0, '#7D6C3C', false)}${lamp(36, '#2FE08A', true)}`

export const streakPictures: Pictures = {
  streakFire: picture(160, 160, fire),
  streakGrayFire: picture(160, 160, fade(fire)),
  streakTrafficLightItem: picture(160, 160, { body: trafficLight }),
  streakDaysGreenLight: picture(44, 44, {
    body: `<circle r="32" fill="#18CD72"/>${tick(8)}`,
  }),
  streakShield: picture(120, 120, { body: `${shield}${tick(10)}` }),
  streakShieldCheck: picture(54, 54, {
    body: `<path d="${shieldPath}" fill="#6397FF"/>${tick(10)}`,
  }),
}
