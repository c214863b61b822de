// `npm start`: installs missing packages, then runs run-app.ts, which needs them.
import { spawn } from 'node:child_process'
import { installPackages } from './install.mjs'

await installPackages()
const parameters = ['--import', 'tsx', 'scripts/run-app.ts', ...process.argv.slice(2)]
const app = spawn(process.execPath, parameters, { stdio: 'inherit' })
// Ctrl-C reaches both processes. This one waits until the cloud has closed its files.
process.on('SIGINT', () => undefined)
process.on('SIGTERM', () => app.kill('SIGTERM'))
app.on('exit', code => process.exit(code ?? 0))
