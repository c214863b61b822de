/** The frames around the app in the pictures. All lengths are in points. */
import sharp from 'sharp'
import { DARK_COLORS, LIGHT_COLORS } from '#/assets/palettes'
import type { Look } from '#art/captures'

export interface Size {
  width: number
  height: number
}

export interface Box extends Size {
  x: number
  y: number
}

export const themes = {
  light: { page: LIGHT_COLORS.white, ground: '#DDFBEA', body: '#2E3033', camera: '#191B1D' },
  dark: { page: DARK_COLORS.white, ground: '#243A2F', body: '#060707', camera: '#060707' },
}

export interface Frame extends Size {
  /** Where the app is shown. The page's colour fills the rest. */
  opening: Box
  /** Drawn over the app. */
  cover?(colors: (typeof themes)['light']): string
}

const rounded = ({ x, y, width, height }: Box, radius: number) => {
  const corner = (right: number, down: number) =>
    `a${radius} ${radius} 0 0 1 ${right * radius} ${down * radius}`
  const [across, along] = [width - 2 * radius, height - 2 * radius]
  return `M${x + radius} ${y}h${across}${corner(1, 1)}v${along}${corner(-1, 1)}h${-across}${corner(-1, -1)}v${-along}${corner(1, -1)}z`
}

const around = (hole: string, color: string) =>
  `<path d="M0 0H999V999H0Z${hole}" fill-rule="evenodd" fill="${color}"/>`

export const plain = (width: number, height: number): Frame => ({
  width,
  height,
  opening: { x: 0, y: 0, width, height },
})

/** For pages whose colour would leave the picture without a visible edge. */
export function card(width: number, height: number): Frame {
  const opening = { x: 12, y: 12, width: width - 24, height: height - 24 }
  return { width, height, opening, cover: ({ ground }) => around(rounded(opening, 10), ground) }
}

/** A phone that is cut off at the bottom of the picture. */
export const phone = (system: 'ios' | 'android' = 'ios'): Frame => ({
  width: 342,
  height: 405,
  opening: { x: 33, y: 51, width: 276, height: 354 },
  cover({ ground, body, camera }) {
    const radius = system === 'ios' ? 32 : 22
    const lens = system === 'ios' ? 56 : 13
    return `${around(rounded({ x: 33, y: 27, width: 276, height: 500 }, radius), body)}
      ${around(rounded({ x: 26, y: 20, width: 290, height: 500 }, radius + 7), ground)}
      <rect x="${171 - lens / 2}" y="35" width="${lens}" height="13" rx="6.5" fill="${camera}"/>`
  },
})

export const inPixels = ({ width, height }: Size, scale: number): Size => ({
  width: width * scale,
  height: height * scale,
})

/** Returns a function that puts a screenshot into the frame and returns raw RGBA pixels. */
export async function prepareFrame(frame: Frame, theme: Look['theme'], scale: number) {
  const { width, height } = inPixels(frame, scale)
  const { opening } = frame
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${frame.width} ${frame.height}">${frame.cover?.(themes[theme]) ?? ''}</svg>`
  const cover = await sharp(Buffer.from(drawing)).raw().toBuffer()
  return (screenshot: Buffer): Promise<Buffer> =>
    sharp(screenshot)
      .resize({ ...inPixels(opening, scale), fit: 'fill' })
      .extend({
        left: opening.x * scale,
        top: opening.y * scale,
        right: width - (opening.x + opening.width) * scale,
        bottom: height - (opening.y + opening.height) * scale,
        background: themes[theme].page,
      })
      .composite([{ input: cover, raw: { width, height, channels: 4 } }])
      .raw()
      .toBuffer()
}
