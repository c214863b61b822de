/** For tests: the vendor's own document server, where it is installed beside `gcloud`. */
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, realpathSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { findPorts } from '../../../scripts/ports'
import type { DocumentServer, DocumentServerOptions } from './index'

const gcloud = String(process.env.PATH)
  .split(delimiter)
  .map(folder => join(folder, 'gcloud'))
  .find(existsSync)
const library =
  gcloud &&
  join(realpathSync(gcloud), '../../platform/cloud-firestore-emulator/cloud-firestore-emulator.jar')

export const isVendorsServerInstalled =
  library !== undefined && existsSync(library) && spawnSync('java', ['-version']).status === 0

let started = 0

/** Takes the place of our `startDocumentServer`. */
export async function startVendorsServer({
  accessRules = true,
}: DocumentServerOptions): Promise<Pick<DocumentServer, 'project' | 'grpcPort' | 'close'>> {
  // Another run of the tests must not take the same one at the same moment.
  const port = await findPorts(10_000 + (process.pid % 2000) * 10, 1)
  const program = 'com.google.cloud.datastore.emulator.firestore.CloudFirestore'
  const rules = accessRules ? ['--rules=cloud/firestore.rules'] : []
  const given = ['start', '--host=127.0.0.1', `--port=${port}`, ...rules]
  const server = spawn('java', ['-cp', library!, program, ...given], { stdio: 'ignore' })
  const ended = new Promise<void>(resolve => server.once('exit', () => resolve()))
  while (!(await fetch(`http://127.0.0.1:${port}`).catch(() => null))?.ok) {
    if (server.exitCode !== null) throw new Error("The vendor's document server did not start.")
    await new Promise(resolve => setTimeout(resolve, 100))
  }
  return {
    project: `vendors-${started++}`,
    grpcPort: port,
    close: () => {
      server.kill()
      return ended
    },
  }
}
