/** Runs a document server in a separate process, for benchmarks and for tests that kill it. */
import { type ChildProcess, spawn } from 'node:child_process'
import { join } from 'node:path'
import type { DocumentServerOptions } from './index'

export interface ServerApart {
  project: string
  httpPort: number
  grpcPort: number
  process: ChildProcess
  kill(): Promise<void>
}

export async function serveApart(options: DocumentServerOptions): Promise<ServerApart> {
  const script = join(import.meta.dirname, 'serve.testing.ts')
  // The caller's options are spread last and so replace these defaults. Port 0 lets the system
  // pick a free port.
  const given = JSON.stringify({ httpPort: 0, grpcPort: 0, accessRules: false, ...options })
  const child = spawn(process.execPath, ['--import', 'tsx', script, given], {
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  // Listens from the start, so that `kill` can also be awaited after the process has ended by
  // itself.
  const ended = new Promise<void>(resolve => child.once('exit', () => resolve()))
  const address = await new Promise<string>((resolve, reject) => {
    // The first output must be the complete JSON with the project and ports, since it is parsed
    // below. A later exit cannot reject the settled promise.
    child.stdout.once('data', line => resolve(String(line)))
    child.once('exit', () => reject(new Error('The document server did not start.')))
  })
  return {
    ...JSON.parse(address),
    process: child,
    kill: () => {
      child.kill('SIGKILL')
      return ended
    },
  }
}
