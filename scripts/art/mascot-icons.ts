// Writes the mascot's icons to art/icons without groups, which the icon generator cannot read.
import { writeFileSync } from 'node:fs'
import { mascotIcons } from '#art/mascot'
import { boxOf } from './render'

type Attributes = Record<string, string>

/** Applies a group's attributes to an element. Transforms are combined, opacities multiplied. */
const inherit = (outer: Attributes, inner: Attributes): Attributes => {
  // Where both set an attribute, the element's own value wins, as in nested SVG.
  const all = { ...outer, ...inner }
  // The outer transform must come first, because SVG applies a list from right to left.
  if (outer.transform && inner.transform) all.transform = `${outer.transform} ${inner.transform}`
  if (outer.opacity && inner.opacity) all.opacity = `${+outer.opacity * +inner.opacity}`
  return all
}

const withoutGroups = (drawing: string): string => {
  // The last entry holds the combined attributes of all open groups. The empty first one serves
  // elements outside any group.
  const groups: Attributes[] = [{}]
  const elements: string[] = []
  for (const [tag, end, name, text, alone] of drawing.matchAll(/<(\/?)(\w+)([^>]*?)(\/?)>/g)) {
    // Only groups can be open here, since other elements must close themselves or the function
    // throws. So a closing tag ends the innermost group.
    if (end) groups.pop()
    else {
      const own = Object.fromEntries(
        [...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(m => [m[1], m[2]]),
      )
      const all = inherit(groups.at(-1) ?? {}, own)
      if (name === 'g') groups.push(all)
      else if (!alone) throw new Error(`Unexpected in an icon: ${tag}`)
      else
        elements.push(
          `  <${name} ${Object.entries(all)
            .map(([key, value]) => `${key}="${value}"`)
            .join(' ')} />`,
        )
    }
  }
  return elements.join('\n')
}

const squareBox = (box: string): string => {
  const [x = 0, y = 0, width = 0, height = 0] = box.split(' ').map(Number)
  const side = Math.max(width, height)
  // The shorter side grows equally at both ends, which keeps the drawing centred: `0 0 100 60`
  // becomes `0 -20 100 100`.
  return `${x - (side - width) / 2} ${y - (side - height) / 2} ${side} ${side}`
}

export const writeMascotIcons = async () => {
  for (const [name, drawing] of Object.entries(mascotIcons)) {
    const box = squareBox(await boxOf(drawing))
    writeFileSync(
      `art/icons/${name}.svg`,
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}">\n${withoutGroups(drawing.body)}\n</svg>\n`,
    )
  }
}
