import type { Outline, Point } from './lottie'

/** A shield of 84 × 100 around the origin, with a point at the top and at the bottom. */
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

export const shieldPath = `M${shield.points[0]}${shield.points
  .map((point, index) => {
    const next = (index + 1) % shield.points.length
    return `C${add(point, shield.after[index])} ${add(shield.points[next], shield.before[next])} ${shield.points[next]}`
  })
  .join('')}Z`
