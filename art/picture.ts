export interface Drawing {
  /** The visible part, "x y width height". Default: the drawing's bounding box. */
  viewBox?: string
  body: string
}

/** A picture of the app, and its largest size on a screen in points. */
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
