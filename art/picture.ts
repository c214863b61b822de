export interface Drawing {
  /** The part that is shown, "x y width height". Left out, the drawing is measured and fills the picture. */
  viewBox?: string
  body: string
}

/** One picture of the app: what is drawn, and how large it is at most on a screen, in points. */
export interface Picture {
  width: number
  height: number
  drawing: Drawing
  /** False while a stand-in is shown in its place. */
  final: boolean
  /** Pixels per point; less than 3 only for soft, screen-filling backgrounds. */
  scale: number
}

export type Pictures = Record<string, Picture>

export const picture = (width: number, height: number, drawing: Drawing, scale = 3): Picture => ({
  width,
  height,
  drawing,
  final: true,
  scale,
})

/** A quiet card for a picture that shows the app's own screens and is captured from them later. */
export const toCome = (width: number, height: number, scale = 2): Picture => {
  const side = Math.min(width, height)
  const ring = side * 0.16
  const [x, y] = [width / 2, height / 2]
  return {
    width,
    height,
    scale,
    final: false,
    drawing: {
      viewBox: `0 0 ${width} ${height}`,
      body: `<rect width="${width}" height="${height}" rx="${side * 0.08}" fill="#DFFAEA"/>
        <circle cx="${x}" cy="${y}" r="${ring}" fill="#18CD72"/>
        <path d="M${x - ring * 0.42} ${y + ring * 0.02}l${ring * 0.3} ${ring * 0.3} ${ring * 0.54} -${ring * 0.58}"
          fill="none" stroke="#FFF" stroke-width="${ring * 0.2}" stroke-linecap="round" stroke-linejoin="round"/>`,
    },
  }
}
