/** Bundles `cloud/functions` into `dist/functions`, which a hosted project runs (firebase.json). */
import { execSync } from 'node:child_process'
import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { build } from 'esbuild'

const folder = 'dist/functions'
/** The Node version of the hosted runtime. This machine's can be older. */
const HOSTED_NODE = '22'
const { dependencies: ofApp, devDependencies } = JSON.parse(readFileSync('package.json', 'utf8'))
const versions: Record<string, string> = { ...devDependencies, ...ofApp }

/** Copies and prunes our lockfile, so that the functions run on the tested versions. */
function writeLockfile(): void {
  copyFileSync('package-lock.json', `${folder}/package-lock.json`)
  const prune = 'npm install --package-lock-only --offline --no-audit --no-fund --loglevel=error'
  execSync(prune, { cwd: folder, stdio: ['ignore', 'ignore', 'inherit'] })
}

async function main(): Promise<void> {
  const { metafile } = await build({
    entryPoints: ['cloud/functions/index.ts'],
    outfile: `${folder}/index.js`,
    bundle: true,
    platform: 'node',
    target: `node${HOSTED_NODE}`,
    format: 'cjs',
    packages: 'external',
    sourcemap: true,
    metafile: true,
  })
  const imports = Object.values(metafile.outputs).flatMap(output => output.imports)
  const packages = new Set(imports.map(({ path }) => /^(?:@[^/]+\/)?[^/]+/.exec(path)![0]))
  const dependencies = Object.fromEntries(
    [...packages].filter(name => versions[name]).map(name => [name, versions[name]]),
  )
  mkdirSync(folder, { recursive: true })
  writeFileSync(
    `${folder}/package.json`,
    JSON.stringify({ main: 'index.js', engines: { node: HOSTED_NODE }, dependencies }, null, 2),
  )
  writeLockfile()
}

main()
