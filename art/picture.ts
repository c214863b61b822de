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

/** A quiet, empty page for a picture that shows the app's own screens and is captured from them. */
export const toCome = (width: number, height: number, dark = false): Picture => {
  const [ground, card, faint] = dark
    ? ['#1F2A25', '#2E3B35', '#44534C']
    : ['#EDFBF3', '#FFFFFF', '#DDEBE3']
  const side = Math.min(width, height)
  const gap = side * 0.07
  const row = side * 0.17
  const rows = Math.floor((height - gap) / (row + gap))
  const top = (height - rows * (row + gap) + gap) / 2
  const middle = (index: number) => top + index * (row + gap) + row / 2
  const drawRow = (_: unknown, index: number) => `
    <rect x="${gap}" y="${middle(index) - row / 2}" width="${width - 2 * gap}" height="${row}" rx="${row * 0.3}" fill="${card}"/>
    <circle cx="${gap + row * 0.55}" cy="${middle(index)}" r="${row * 0.26}" fill="${index % 2 ? faint : '#18CD72'}"/>
    <rect x="${gap + row * 1.1}" y="${middle(index) - row * 0.1}" width="${(width - 2 * gap) * (index % 2 ? 0.5 : 0.36)}" height="${row * 0.2}" rx="${row * 0.1}" fill="${faint}"/>`
  return {
    width,
    height,
    scale: 2,
    final: false,
    drawing: {
      viewBox: `0 0 ${width} ${height}`,
      body: `<rect width="${width}" height="${height}" rx="${side * 0.06}" fill="${ground}"/>
        ${Array.from({ length: rows }, drawRow).join('')}`,
    },
  }
}
