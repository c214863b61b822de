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
  /** Pixels per point; less than 3 only for soft, screen-filling backgrounds. */
  scale: number
}

export type Pictures = Record<string, Picture>

export const picture = (width: number, height: number, drawing: Drawing, scale = 3): Picture => ({
  width,
  height,
  drawing,
  scale,
})
