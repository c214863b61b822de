/** A whole number from 0 to the bound minus 1. */
export const getRandomInt = (bound: number): number => Math.floor(Math.random() * Math.floor(bound))

/** A text's length as the memo limits count it: a line feed or any character beyond ASCII is 2. */
export function getByte(text: string): number {
  let bytes = 0
  for (let index = 0; index < text.length; index += 1) {
    const code = text.charCodeAt(index)
    bytes += code === 10 || code >= 128 ? 2 : 1
  }
  return bytes
}

/** The next multiple of ten for the top of a chart's axis; an empty chart gets 10. */
export const getApproximateNumberOfMultiplesOfTen = (value: number): number =>
  value === 0 ? 10 : Math.ceil(Math.ceil(value) / 10) * 10 + 0
