const insideWord = /^[\p{Script=Latin}\p{N}]{2}$/u

/**
 * Finds the sender's name in a message's title. The name comes first or last, depending on the
 * language, and a short name can also be part of another word.
 */
export function findName(title: string, name: string): number {
  const isWhole = (edge: number) => !insideWord.test(title.slice(edge - 1, edge + 1))
  const places = [0, ...Array.from({ length: title.length }, (_, index) => title.length - index)]
  const place = places.find(
    at => title.startsWith(name, at) && isWhole(at) && isWhole(at + name.length),
  )
  return place ?? -1
}
