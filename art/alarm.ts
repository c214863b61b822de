import { figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, greyed, placed } from './shapes'

const themes = {
  light: { wall: '#E6F8EE', floor: '#CFF3DF', card: '#FFFFFF', text: '#34373A', faint: '#CBCFD3' },
  dark: { wall: '#16352A', floor: '#1E4938', card: '#2E3033', text: '#EDEFF0', faint: '#64686C' },
}
type Theme = (typeof themes)['light']

const bar = (x: number, y: number, width: number, height: number, color: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${height / 2}" fill="${color}"/>`

const lockScreen = ({ wall, floor }: Theme, content: string): Drawing => ({
  viewBox: '0 0 112 200',
  body: `<rect width="112" height="200" fill="${wall}"/>
    <path d="M0 146Q30 128 62 142T112 134V200H0Z" fill="${floor}"/>${content}`,
})

const mascot = placed(figure('calm', 'none', 'none'), { x: -8, y: -8 })

const push = (theme: Theme): Drawing =>
  lockScreen(
    theme,
    `${bar(38, 22, 36, 9, theme.text)}${bar(44, 36, 24, 4, theme.faint)}
    <rect x="8" y="54" width="96" height="36" rx="10" fill="${theme.card}"/>
    ${placed(mascot, { x: 13, y: 60, scale: 0.13 })}
    ${bar(42, 64, 44, 5, theme.text)}${bar(42, 75, 54, 4, theme.faint)}
    ${placed(mascot, { x: 26, y: 124, scale: 0.32 })}`,
  )

const sound = (theme: Theme): Drawing =>
  lockScreen(
    theme,
    `${bar(34, 22, 44, 9, theme.text)}${bar(42, 36, 28, 4, theme.faint)}
    <circle cx="56" cy="92" r="40" fill="#18CD72" opacity=".14"/><circle cx="56" cy="92" r="31" fill="#18CD72" opacity=".2"/>
    ${emoji('alarm-clock', 56, 92, 50)}
    ${bar(16, 160, 80, 22, '#18CD72')}${bar(40, 169, 32, 4, '#FFFFFF')}`,
  )

const scene = (drawing: Drawing) => picture(112, 200, drawing, 2)
const unchosen = ({ viewBox, body }: Drawing) => scene({ viewBox, body: greyed(body) })

export const alarmPictures: Pictures = {
  pushImageOn: scene(push(themes.light)),
  pushImageOnDark: scene(push(themes.dark)),
  pushImageOff: unchosen(push(themes.light)),
  pushImageOffDark: unchosen(push(themes.dark)),
  soundImageOn: scene(sound(themes.light)),
  soundImageOnDark: scene(sound(themes.dark)),
  soundImageOff: unchosen(sound(themes.light)),
  soundImageOffDark: unchosen(sound(themes.dark)),
  pushIcon: picture(20, 20, {
    viewBox: '0 0 200 200',
    body: `<rect width="200" height="200" rx="46" fill="#E3FBEE"/>${placed(mascot, { x: 20, y: 22, scale: 0.87 })}`,
  }),
}
