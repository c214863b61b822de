/** A random integer from 0 to the bound minus 1. */
export const getRandomInt = (bound: number): number => Math.floor(Math.random() * Math.floor(bound))

/** A text's length for the memo limits. Line feeds and UTF-16 units beyond ASCII count as 2. */
export function getByte(text: string): number {
  let bytes = 0
  for (let index = 0; index < text.length; index += 1) {
    const code = text.charCodeAt(index)
    bytes += code === 10 || code >= 128 ? 2 : 1
  }
  return bytes
}

/** Rounds up to a multiple of ten for the top of a chart's axis. An empty chart gets 10. */
export const getApproximateNumberOfMultiplesOfTen = (value: number): number =>
  value === 0 ? 10 : Math.ceil(Math.ceil(value) / 10) * 10 + 0
