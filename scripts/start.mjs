// `npm start`: installs missing packages, then runs run-app.ts, which needs them.
import { spawn } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { installPackages } from './install.mjs'

/** Returns npm's process id, and another one after npm has ended. */
function findNpm() {
  const parent = process.ppid
  try {
    const [, name, , grandparent] = readFileSync(`/proc/${parent}/stat`, 'utf8').split(' ')
    // On Linux, npm starts this process in a shell, which can outlive npm.
    return name === '(sh)' ? Number(grandparent) : parent
  } catch {
    return parent
  }
}

const npm = findNpm()
// After `kill`, npm ends without telling this process.
const watch = setInterval(() => {
  if (findNpm() === npm) return
  clearInterval(watch)
  process.kill(process.pid, 'SIGTERM')
}, 1_000)
await installPackages()
const parameters = ['--import', 'tsx', 'scripts/run-app.ts', ...process.argv.slice(2)]
const app = spawn(process.execPath, parameters, { stdio: 'inherit' })
// Ctrl-C reaches both processes. This one waits until the cloud has closed its files.
process.on('SIGINT', () => undefined)
process.on('SIGTERM', () => app.kill('SIGTERM'))
app.on('exit', code => process.exit(code ?? 0))
