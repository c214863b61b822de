// Writes src/ui/icons/*.generated.tsx from art/icons: `npx tsx scripts/icons.ts`.
import { execFileSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { type IconSource, icons, laterIcons } from '../art/icons/table'

const files: Record<string, (name: string) => string> = {
  line: name => `node_modules/@phosphor-icons/core/assets/regular/${name}.svg`,
  bold: name => `node_modules/@phosphor-icons/core/assets/bold/${name}-bold.svg`,
  fill: name => `node_modules/@phosphor-icons/core/assets/fill/${name}-fill.svg`,
  mark: name => `node_modules/simple-icons/icons/${name}.svg`,
  own: name => `art/icons/${name}.svg`,
}

const usedElements = new Set<string>()

/** Converts an SVG element to a component in the caller's colour. */
const toElement = (tag: string, attributes: string) => {
  const element = tag[0]?.toUpperCase() + tag.slice(1)
  usedElements.add(element)
  const properties = attributes
    .replace(/\s+/g, ' ')
    .trimEnd()
    .replace(/([a-z])-([a-z]+)=/g, (_, before, after) => {
      return `${before}${after[0].toUpperCase()}${after.slice(1)}=`
    })
    .replaceAll('"currentColor"', '{color}')
  return `<${element}${properties} />`
}

const drawing = (source: string) => {
  const [kind = '', name = ''] = source.split('/')
  const svg = readFileSync(files[kind]?.(name) ?? '', 'utf8').replace(/<title>.*?<\/title>/, '')
  const [, head = '', body = ''] = svg.match(/<svg([^>]*)>([\s\S]*)<\/svg>/) ?? []
  const inherited = kind === 'own' ? '' : ' fill="currentColor"'
  const elements = [...body.matchAll(/<(\w+)((?:\s+[\w-]+="[^"]*")*)\s*\/>/g)].map(
    ([, tag = '', attributes = '']) => toElement(tag, inherited + attributes),
  )
  return {
    box: head.match(/viewBox="([^"]+)"/)?.[1] ?? '',
    code: elements.length === 1 ? elements[0] : `<>${elements.join('')}</>`,
  }
}

const component = ([name, { from, small, box, stretch }]: [string, IconSource]) => {
  const normal = drawing(from)
  const draw = small
    ? `(color, small) => small ? ${drawing(small).code} : ${normal.code}`
    : `color => ${normal.code}`
  const needsColor = draw.includes('{color}')
  return `const draw${name}: DrawIcon = ${needsColor ? draw : draw.replace('color =>', '() =>')}
export const ${name} = (props: IconProps) => (
  <Icon {...props} box="${box ?? normal.box}"${stretch ? ' stretch' : ''} draw={draw${name}} />
)`
}

function write(path: string, names: string[]): void {
  usedElements.clear()
  const components = names.map(name => component([name, icons[name]!]))
  const text = `// Written by scripts/icons.ts from art/icons. Plain icons: Phosphor Icons, MIT licence.
import { ${[...usedElements].sort().join(', ')} } from 'react-native-svg'
import { type DrawIcon, Icon, type IconProps } from './icon'

${components.join('\n\n')}
`
  writeFileSync(path, text)
  execFileSync('npx', ['biome', 'check', '--write', path])
  console.log(`${components.length} icons written to ${path}.`)
}

const names = Object.keys(icons)
write(
  'src/ui/icons/icons.generated.tsx',
  names.filter(name => !laterIcons.has(name)),
)
write(
  'src/ui/icons/later.generated.tsx',
  names.filter(name => laterIcons.has(name)),
)
