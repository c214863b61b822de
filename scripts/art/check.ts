// Lists missing pictures and videos, and fails if there are any.
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { allFiles, resources } from './files'

const missing = allFiles.filter(file => !existsSync(join(resources, file)))

for (const file of missing) console.error(`no file: ${file}`)
console.log(`${allFiles.length} pictures and videos, ${missing.length} missing`)
process.exitCode = missing.length ? 1 : 0
