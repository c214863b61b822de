/**
 * Tracks who is online. Devices report over the Realtime Database's protocol when they connect and
 * disconnect. Only functions read these values, so clients cannot listen to them.
 */
import type { IncomingMessage, Server } from 'node:http'
import { Router } from 'express'
import { type WebSocket, WebSocketServer } from 'ws'
import type { StoredValues } from '#/domain/record'
import { isMap, isNumber } from '#/domain/typed-fields'
import { readCaller } from './documents/callers'
import { comesFromThisMachine } from './origins'

interface Message {
  t: string
  d: { r: number; a: string; b: { p?: string; d?: unknown; cred?: string } }
}

/** Replaces placeholders for the server's time. */
const fillInTime = (value: unknown): unknown =>
  JSON.parse(JSON.stringify(value).replaceAll('{".sv":"timestamp"}', String(Date.now())))

/** The same check as in `cloud/presence.rules.json`. Null deletes the value. */
function isPresence(value: unknown): boolean {
  if (value === null) return true
  if (!isMap(value)) return false
  const { state, lastChanged, ...others } = fillInTime(value) as StoredValues
  const isPast = isNumber(lastChanged) && lastChanged >= 0 && lastChanged <= Date.now()
  return (state === 'online' || state === 'offline') && isPast && Object.keys(others).length === 0
}

/** The returned router lets functions delete a value, and tests read one, over HTTP. */
export function servePresence(
  server: Server,
  project: string,
  tell: (path: string, before: unknown, after: unknown) => void,
): Router {
  const values = new Map<string, unknown>()
  const store = (path: string, value: unknown) => {
    const before = values.get(path) ?? null
    const after = fillInTime(value)
    values.set(path, after)
    tell(path, before, after)
  }

  const converse = (socket: WebSocket, { headers }: IncomingMessage) => {
    const atTheEnd = new Map<string, unknown>()
    let uid: string | null = null
    const send = (type: string, content: object) =>
      socket.send(JSON.stringify({ t: type, d: content }))

    const answer = ({ a: action, b: { p = '', d: value, cred } }: Message['d']): string => {
      const path = p.replace(/^\//, '')
      if (action === 'auth') uid = readCaller(cred, project).uid
      else if (action === 'unauth') uid = null
      else if (action === 'p' || action === 'o' || action === 'oc') {
        if (!uid || path !== `status/${uid}`) return 'permission_denied'
        if (action !== 'oc' && !isPresence(value)) return 'permission_denied'
        if (action === 'p') store(path, value)
        else if (action === 'o') atTheEnd.set(path, value)
        else atTheEnd.delete(path)
      } else if (action !== 's') return 'permission_denied'
      return 'ok'
    }

    socket.on('message', text => {
      // A single digit is a keep-alive message.
      if (String(text).length === 1) return
      try {
        const { t: type, d: request } = JSON.parse(String(text)) as Message
        if (type === 'd') send('d', { r: request.r, b: { s: answer(request), d: '' } })
      } catch {
        socket.close()
      }
    })
    // For example, a message was too large. Without a listener the error would end the process.
    socket.on('error', () => socket.terminate())
    socket.on('close', () => {
      for (const [path, value] of atTheEnd) store(path, value)
    })
    send('c', {
      t: 'h',
      d: { ts: Date.now(), v: '5', h: headers.host, s: crypto.randomUUID() },
    })
  }

  const sockets = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 })
  server.on('upgrade', (request, socket, head) => {
    if (!request.url?.startsWith('/.ws') || !comesFromThisMachine(request)) socket.destroy()
    else sockets.handleUpgrade(request, socket, head, converse)
  })

  return Router().all('/status/:uid.json', ({ method, params, headers }, response) => {
    if (!readCaller(headers.authorization, project).isOwner) return response.sendStatus(401)
    const path = `status/${params.uid}`
    if (method === 'DELETE' && values.get(path)) store(path, null)
    response.json(values.get(path) ?? null)
  })
}
