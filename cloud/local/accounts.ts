/**
 * Runs the official account server in this process. On its own it loses all accounts when it stops
 * and stores passwords in plain text; this module prevents both.
 */
import { randomBytes, scrypt } from 'node:crypto'
import type { RequestListener } from 'node:http'
import { createRequire } from 'node:module'
import { promisify } from 'node:util'
import type { NextFunction, Request, Response } from 'express'
import { type AccountFile, type AccountRecord, openAccountFile } from './account-file'

interface ProjectState {
  users: Map<string, AccountRecord>
  updateUserByLocalId(
    id: string,
    fields: object,
    options?: { upsertProviders?: unknown },
  ): AccountRecord
  deleteUser(user: AccountRecord): void
  deleteAllAccounts(): void
  createOob(email: string, newEmail: unknown, type: string, link: unknown): { oobLink: string }
  validateRefreshToken(token: string): object
}

const require = createRequire(import.meta.url)
const { AgentProjectState } = require('firebase-tools/lib/emulator/auth/state.js') as {
  AgentProjectState: new (project: string) => ProjectState
}
const { BadRequestError } = require('firebase-tools/lib/emulator/auth/errors.js') as {
  BadRequestError: new (message: string) => Error
}
const { createApp } = require('firebase-tools/lib/emulator/auth/server.js') as {
  createApp(
    project: string,
    mode: undefined,
    states: Map<string, ProjectState>,
  ): Promise<RequestListener>
}

class KeptProjectState extends AgentProjectState {
  private file?: AccountFile

  restoreFrom(file: AccountFile): void {
    for (const { providerUserInfo, ...account } of file.accounts) {
      this.users.set(account.localId, { localId: account.localId })
      super.updateUserByLocalId(account.localId, account, { upsertProviders: providerUserInfo })
    }
    this.file = file
  }

  override updateUserByLocalId(id: string, fields: object, options?: object): AccountRecord {
    // A new password or email address revokes older tokens. The account server dates even the new
    // token by the last login, so without this the functions would refuse it.
    const login = 'validSince' in fields && { lastLoginAt: String(Date.now()) }
    const account = super.updateUserByLocalId(id, { ...login, ...fields }, options)
    this.file?.save(account)
    return account
  }

  override deleteUser(user: AccountRecord): void {
    super.deleteUser(user)
    this.file?.remove(user.localId)
  }

  override deleteAllAccounts(): void {
    const ids = [...this.users.keys()]
    super.deleteAllAccounts()
    for (const id of ids) this.file?.remove(id)
  }

  /**
   * The hosted service's answer for deleted accounts. With the account server's own, browsers would
   * stay signed in to accounts from before a reset.
   */
  override validateRefreshToken(token: string): object {
    try {
      return super.validateRefreshToken(token)
    } catch {
      throw new BadRequestError('USER_NOT_FOUND')
    }
  }

  /** This machine sends no emails, so the link is printed. */
  override createOob(email: string, newEmail: unknown, type: string, link: unknown) {
    const mail = super.createOob(email, newEmail, type, link)
    const hint = type === 'PASSWORD_RESET' ? '&newPassword=NEW_PASSWORD_HERE' : ''
    console.log(`Mail to ${email} (${type}): ${mail.oobLink}${hint}`)
    return mail
  }
}

const deriveKey = promisify<string, string, number, { N: number }, Buffer>(scrypt)
const SHORTEST_PASSWORD = 6
const passwordFields = ['password', 'newPassword', 'rawPassword']

/** Does not hash short passwords and the placeholder, so that the account server refuses them. */
async function hashPasswords(holder: Record<string, unknown>, salt: string): Promise<void> {
  for (const field of passwordFields) {
    const password = holder[field]
    if (typeof password !== 'string' || password.length < SHORTEST_PASSWORD) continue
    if (password === 'NEW_PASSWORD_HERE') continue
    holder[field] = (await deriveKey(password, salt, 32, { N: 4096 })).toString('base64url')
  }
}

async function hideAllPasswords(request: Request, salt: string): Promise<void> {
  const query: Record<string, unknown> = { ...request.query }
  await hashPasswords(query, salt)
  // The account server reads `request.query`, not the URL.
  Object.defineProperty(request, 'query', { value: query, writable: true })
  if (!request.is('json')) {
    request.body = undefined
    return
  }
  // Tells the account server's body parser that the body has been read.
  Object.assign(request, { _body: true })
  if (typeof request.body !== 'object' || request.body === null) return
  await hashPasswords(request.body, salt)
  if (!Array.isArray(request.body.users)) return
  for (const account of request.body.users) await hashPasswords(Object(account), salt)
}

export async function createAccountServer(project: string, folder?: string) {
  const state = new KeptProjectState(project)
  const file = folder ? openAccountFile(folder) : undefined
  if (file) state.restoreFrom(file)
  const salt = file?.salt ?? randomBytes(16).toString('hex')
  const answer = await createApp(project, undefined, new Map([[project, state]]))

  return async (request: Request, response: Response, next: NextFunction) => {
    try {
      await hideAllPasswords(request, salt)
      answer(request, response)
    } catch (error) {
      next(error)
    }
  }
}
