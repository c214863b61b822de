/*
 * Turns SVG drawings into images: `boxOf` finds the area to show, and `render` fits it to the
 * picture's size in pixels.
 */
import sharp from 'sharp'
import type { Drawing, Picture } from '#art/picture'

const svg = (width: number, height: number, viewBox: string, body: string) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${body}</svg>`,
  )

/** Drawings without a view box must fit into this area. */
const field = { from: -300, size: 800 }

export const boxOf = async ({ viewBox, body }: Drawing): Promise<string> => {
  if (viewBox) return viewBox
  const view = `${field.from} ${field.from} ${field.size} ${field.size}`
  // One unit is one pixel here, so the trimmed size needs no conversion. Sharp reports trimmed
  // edges as negative offsets: with -350, the left edge is -300 + 350 = 50.
  const { info } = await sharp(svg(field.size, field.size, view, body))
    .trim({ background: '#0000', threshold: 1 })
    .toBuffer({ resolveWithObject: true })
  const left = field.from - (info.trimOffsetLeft ?? 0)
  const top = field.from - (info.trimOffsetTop ?? 0)
  return `${left} ${top} ${info.width} ${info.height}`
}

export const render = async ({ drawing, width, height, scale }: Picture) =>
  sharp(
    svg(Math.round(width * scale), Math.round(height * scale), await boxOf(drawing), drawing.body),
  )
