/**
 * A log of account changes. Only the last line about an account counts. Appending is safe even if
 * the process is killed. Each start rewrites the file with one line per account.
 */
import { randomBytes } from 'node:crypto'
import {
  appendFileSync,
  existsSync,
  mkdirSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'

export interface AccountRecord {
  localId: string
  providerUserInfo?: unknown
}

export interface AccountFile {
  accounts: AccountRecord[]
  salt: string
  save(account: AccountRecord): void
  remove(localId: string): void
}

type Line = { salt: string } | { account: AccountRecord } | { removed: string }

const toText = (lines: Line[]) => lines.map(line => `${JSON.stringify(line)}\n`).join('')

function parse(text: string): { salt: string; accounts: Map<string, AccountRecord> } {
  const lines = text.split('\n')
  // Text after the last line break is a write that a crash cut off before it was acknowledged.
  lines.pop()
  const accounts = new Map<string, AccountRecord>()
  let salt = ''
  for (const line of lines.map(text => JSON.parse(text) as Line)) {
    if ('salt' in line) salt = line.salt
    else if ('account' in line) accounts.set(line.account.localId, line.account)
    else accounts.delete(line.removed)
  }
  if (!salt) throw new Error('its first line is missing')
  return { salt, accounts }
}

function read(path: string): ReturnType<typeof parse> {
  const empty = { salt: randomBytes(16).toString('hex'), accounts: new Map() }
  if (!existsSync(path)) return empty
  try {
    return parse(readFileSync(path, 'utf8'))
  } catch (error) {
    const aside = `${path}.broken-${Date.now()}`
    renameSync(path, aside)
    console.error(`The accounts could not be read (${error}). The file now stands at ${aside}.`)
    return empty
  }
}

export function openAccountFile(folder: string): AccountFile {
  mkdirSync(folder, { recursive: true })
  const path = join(folder, 'accounts.jsonl')
  const { salt, accounts } = read(path)
  const lines: Line[] = [{ salt }, ...[...accounts.values()].map(account => ({ account }))]
  writeFileSync(`${path}.new`, toText(lines), { mode: 0o600 })
  renameSync(`${path}.new`, path)

  const append = (line: Line) => appendFileSync(path, toText([line]))
  return {
    salt,
    accounts: [...accounts.values()],
    save: account => append({ account }),
    remove: removed => append({ removed }),
  }
}
