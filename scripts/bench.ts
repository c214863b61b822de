/**
 * Runs every `*.bench.ts`, one at a time so that they do not disturb each other, and writes all
 * results to one table. `npm run bench -- WORD` runs only files with the word in their path, and
 * writes nothing.
 */
import { readdirSync, writeFileSync } from 'node:fs'
import { cpus } from 'node:os'
import { resolve } from 'node:path'
import buildApp from '../tests/e2e/build-app'
import { installBrowser } from './browser.mjs'

export interface Figure {
  name: string
  value: number
  unit: string
  /** The target, in the same unit or in words. */
  aim?: number | string
}

const findBenches = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(path => path.endsWith('.bench.ts'))
    .map(path => `${folder}/${path}`)

const round = (value: number) => (value >= 100 ? Math.round(value) : Number(value.toPrecision(3)))

async function main(): Promise<void> {
  const rows = ['| | measured | aim |', '|---|---|---|']
  const wanted = process.argv[2] ?? ''
  const paths = ['src', 'cloud', 'tests'].flatMap(findBenches).filter(path => path.includes(wanted))
  await installBrowser()
  if (paths.some(path => path.startsWith('tests'))) buildApp()
  for (const path of paths) {
    console.log(path)
    const { bench } = (await import(resolve(path))) as { bench: () => Promise<Figure[]> }
    for (const { name, value, unit, aim = '' } of await bench()) {
      const goal = typeof aim === 'number' ? `${aim} ${unit}` : aim
      rows.push(`| ${name} | ${round(value).toLocaleString('en-US')} ${unit} | ${goal} |`)
    }
  }
  const machine = `${cpus().length} × ${cpus()[0]?.model.trim()}, Node ${process.versions.node}`
  const table = rows.join('\n')
  if (!wanted)
    writeFileSync(
      'docs/benchmarks.md',
      `# Benchmarks\n\n\`npm run bench\` on ${machine}. [speed.md](speed.md) says where the time goes.\n\n${table}\n`,
    )
  console.log(`\n${table}`)
  process.exit()
}

main().catch(error => {
  console.error(error)
  process.exit(1)
})
