import type { Outline, Point } from './lottie'

/** A shield 84 wide and 100 high around 0, 0, pointed above and below. */
export const shield: Required<Omit<Outline, 'open'>> = {
  points: [
    [0, -50],
    [42, -33],
    [42, 2],
    [0, 50],
    [-42, 2],
    [-42, -33],
  ],
  before: [
    [-14, 12],
    [-12, 0],
    [0, 0],
    [22, -8],
    [0, 24],
    [0, 0],
  ],
  after: [
    [14, 12],
    [0, 0],
    [0, 24],
    [-22, -8],
    [0, 0],
    [12, 0],
  ],
}

const add = ([x, y]: Point, [dx, dy]: Point) => `${x + dx} ${y + dy}`

/** The same shield as a drawing's path. */
export const shieldPath = `M${shield.points[0]}${shield.points
  .map((point, index) => {
    const next = (index + 1) % shield.points.length
    return `C${add(point, shield.after[index])} ${add(shield.points[next], shield.before[next])} ${shield.points[next]}`
  })
  .join('')}Z`
