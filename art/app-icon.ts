import { figure, silhouette } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { placed } from './shapes'

const mascot = (scale: number) =>
  placed(figure('cheerful', 'none', 'none'), { x: 100 - 100 * scale, y: 103 - 103 * scale, scale })

const square = (body: string): Drawing => ({ viewBox: '0 0 200 200', body })
const ground = '<rect width="200" height="200" fill="#DDFBEA"/>'

export const appIcons: Pictures = {
  icon: picture(1024, 1024, square(ground + mascot(0.94)), 1),
  /** Android crops it to a shape of its own, and can cut off the outer third. */
  adaptiveIcon: picture(1024, 1024, square(mascot(0.62)), 1),
  /** Android's status bar shows only its shape, in one colour. */
  notificationIcon: picture(96, 96, square(silhouette), 1),
  splash: picture(512, 512, square(mascot(0.9)), 1),
  favicon: picture(64, 64, square(mascot(1.02)), 1),
}
