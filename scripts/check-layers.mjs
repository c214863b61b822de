// Checks the layers of src/. Each folder imports only from those below it in this list, and always
// through the alias `#/`, so that moving a file never breaks its neighbours. Native files must not
// hide each other. Code used by the functions imports only packages that need no screen, and code
// that runs on phones uses only what their JavaScript engine supports.
import { readdirSync, readFileSync } from 'node:fs'
import { build } from 'esbuild'

const layers = [
  'app',
  'features',
  'ui',
  'store',
  'data',
  'services',
  'assets',
  'localization',
  'domain',
  'platform',
]
// Features also import only from those below them. Code that would break this order belongs in ui,
// store or domain, or is mounted from app.
const features = [
  'onboarding',
  'social',
  'settings',
  'discover',
  'statistics-diary',
  'routine-groups',
  'todos-goals',
  'routine-editing',
  'account',
  'home',
  'traffic-lights',
  'shell',
]
// The functions can load only these packages. Type imports are always allowed.
const openToFunctions =
  /^(node:|(date-fns|fast-deep-equal|firebase-admin|firebase-functions)(\/|$))/
const importPattern = /(?:from\s+|import\s*\(\s*|import\s+|require\s*\(\s*)['"]([^'"]+)['"]/g

// The phones' JavaScript engine lacks these, although the types allow them.
const missingOnPhones =
  /\.to(?:Sorted|Reversed)\(|\bcrypto\.(?:subtle|random|get)\w*|\bnew Intl\.(?:DisplayNames|ListFormat|Locale|PluralRules|RelativeTimeFormat|Segmenter)\b/

const faults = []
const sources = readdirSync('src', { recursive: true }).filter(path => /\.tsx?$/.test(path))
for (const path of sources) {
  const file = `src/${path}`
  const [layer, feature] = path.split('/')
  // The bundler prefers any .ts to a .tsx.
  for (const [, name] of path.matchAll(/^(.+)\.(?:native|ios|android)\.tsx$/g))
    for (const hiding of [`${name}.ts`, `${name}.native.ts`])
      if (sources.includes(hiding)) faults.push(`src/${hiding}: hides ${file}, so make it a .tsx`)
  if (layer === 'features' && !features.includes(feature))
    faults.push(`${file}: give features/${feature}/ its place in scripts/check-layers.mjs`)
  const text = readFileSync(file, 'utf8')
  const isOnPhones =
    !/\.test\.|\/testing\//.test(path) && !sources.includes(path.replace(/(?=\.tsx?$)/, '.native'))
  const missing = isOnPhones && text.match(missingOnPhones)
  if (missing) faults.push(`${file}: phones have no ${missing[0]}`)
  for (const [, target] of text.matchAll(importPattern)) {
    if (target.startsWith('../')) faults.push(`${file}: write ${target} with the alias #/`)
    if (target.startsWith('#cloud/'))
      faults.push(`${file}: the app does not import the cloud's code (${target})`)
    if (!target.startsWith('#/')) continue
    const [, targetLayer, targetFeature] = target.split('/')
    if (layers.indexOf(targetLayer) < layers.indexOf(layer))
      faults.push(`${file}: ${layer}/ is below ${targetLayer}/ and must not import ${target}`)
    const isAmongFeatures = layer === 'features' && targetLayer === 'features'
    if (isAmongFeatures && features.indexOf(targetFeature) < features.indexOf(feature))
      faults.push(`${file}: ${feature}/ is below ${targetFeature}/ and must not import ${target}`)
  }
}

const { metafile } = await build({
  entryPoints: ['cloud/functions/index.ts'],
  bundle: true,
  write: false,
  platform: 'node',
  packages: 'external',
  metafile: true,
})
for (const [file, { imports }] of Object.entries(metafile.inputs))
  for (const { path, external } of imports)
    if (external && !openToFunctions.test(path))
      faults.push(`${file}: the functions reach this file, so it must not import ${path}`)

if (faults.length > 0) {
  console.error(faults.join('\n'))
  process.exit(1)
}
console.log('Layers hold.')
