/** For tests: the vendor's own document server, if it is installed beside `gcloud`. */
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync, realpathSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import { SPARE_EXPRESSIONS } from '../../../scripts/field-checks'
import { findPorts } from '../../../scripts/ports'
import type { DocumentServer, DocumentServerOptions } from './index'

const gcloud = String(process.env.PATH)
  .split(delimiter)
  .map(folder => join(folder, 'gcloud'))
  .find(existsSync)
/**
 * Links are followed first, because the path climbs from the real file: `/sdk/bin/gcloud` leads to
 * `/sdk/platform`.
 */
const library =
  gcloud &&
  join(realpathSync(gcloud), '../../platform/cloud-firestore-emulator/cloud-firestore-emulator.jar')

/**
 * A relative path, so the tests must run in the folder that holds `cloud`.
 */
const RULES = 'cloud/firestore.rules'

/**
 * Java is started only if the library exists. If it cannot be started, `status` is null, which
 * also gives false.
 */
export const isVendorsServerInstalled =
  library !== undefined && existsSync(library) && spawnSync('java', ['-version']).status === 0

/** Not every Java installation includes the compiler. */
export const canCompileRules =
  isVendorsServerInstalled && spawnSync('javac', ['-version']).status === 0

/**
 * Without output from the program this returns 0, because `Number('')` is 0.
 */
export function compileRules(): number {
  const given = ['-cp', library!, 'scripts/CompiledRules.java', RULES]
  return Number(spawnSync('java', given, { encoding: 'utf8' }).stdout)
}

/** Makes every rule costlier, so that the real rules have room for additional fields. */
function writeRulesWithLessRoom(path: string): void {
  // The added function only costs evaluation and leaves the outcome of a rule alone: with 3
  // expressions it returns `[0,0,0].size() > 0`, which is true.
  const spare = `function spare() { return [${Array(SPARE_EXPRESSIONS).fill(0)}].size() > 0; }`
  // The function goes inside the documents block, and each condition that ends on its line calls
  // it. The parentheses keep an `||` in a condition from escaping the added `&&`.
  const rules = readFileSync(RULES, 'utf8')
    .replace('/documents {', `$& ${spare}`)
    .replace(/: if (.*);/g, ': if spare() && ($1);')
  writeFileSync(path, rules)
}

let started = 0

/** Replaces our `startDocumentServer`. Changes are reported to the address in `functions`. */
export async function startVendorsServer(
  { accessRules = true }: DocumentServerOptions,
  functions?: string,
): Promise<DocumentServer> {
  // Concurrent test runs must not pick the same port.
  const port = await findPorts(10_000 + (process.pid % 2000) * 10, 1)
  const program = 'com.google.cloud.datastore.emulator.firestore.CloudFirestore'
  const rulesFile = join(tmpdir(), `access-${port}.rules`)
  // Written even without access rules, because the file is removed below in either case.
  writeRulesWithLessRoom(rulesFile)
  const rules = accessRules ? [`--rules=${rulesFile}`] : []
  const given = ['start', '--host=127.0.0.1', `--port=${port}`, ...rules]
  if (functions) given.push(`--functions_emulator=${functions}`)
  const server = spawn('java', ['-cp', library!, program, ...given], { stdio: 'ignore' })
  // Listens from the start, so that `close` also resolves if the server has already ended.
  const ended = new Promise<void>(resolve => server.once('exit', () => resolve()))
  // Asks every 100 ms until the server answers. A refused connection counts as not ready, but an
  // ended process stops the waiting.
  while (!(await fetch(`http://127.0.0.1:${port}`).catch(() => null))?.ok) {
    if (server.exitCode !== null) throw new Error("The vendor's document server did not start.")
    await new Promise(resolve => setTimeout(resolve, 100))
  }
  rmSync(rulesFile)
  return {
    project: `vendors-${started++}`,
    httpPort: port,
    grpcPort: port,
    handle: () => false,
    follow() {},
    close: () => {
      server.kill()
      return ended
    },
  }
}
