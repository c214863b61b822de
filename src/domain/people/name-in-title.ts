const insideWord = /^[\p{Script=Latin}\p{N}]{2}$/u

/**
 * Where a title says who wrote. Languages put the name first or last, and a short one can also be a
 * part of their other words.
 */
export function findName(title: string, name: string): number {
  const isWhole = (edge: number) => !insideWord.test(title.slice(edge - 1, edge + 1))
  const places = [0, ...Array.from({ length: title.length }, (_, index) => title.length - index)]
  const place = places.find(
    at => title.startsWith(name, at) && isWhole(at) && isWhole(at + name.length),
  )
  return place ?? -1
}
