/** Stores uploaded pictures, under the same rules as `cloud/storage.rules`. */
import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { type Request, type Response, Router } from 'express'
import { picturePlaces } from '#/domain/people/picture-address'
import { readCaller } from './documents/callers'
import { createUploads, uploadBodies } from './uploads'

const allowedType = /^image\/(png|jpeg|gif|webp|heic)$/
/**
 * Counted in bytes: a picture of 102,400 still passes the check in `upload`, and one of 102,401
 * does not.
 */
const LARGEST_PICTURE = 100 * 1024

/** Without a folder, pictures are kept in memory. */
function openStore(folder?: string) {
  // Both stores offer the same three functions and give undefined for an unknown name, so the
  // routes work the same with either.
  if (!folder) {
    const contents = new Map<string, Buffer>()
    return {
      read: (name: string) => contents.get(name),
      write: contents.set.bind(contents),
      remove: contents.delete.bind(contents),
    }
  }
  const kept = join(folder, 'files')
  mkdirSync(kept, { recursive: true })
  // Encoding turns a slash into `%2F`, so a name like `a/b.png` becomes the single file
  // `a%2Fb.png` and needs no subfolder.
  const pathOf = (name: string) => join(kept, encodeURIComponent(name))
  return {
    read: (name: string) => (existsSync(pathOf(name)) ? readFileSync(pathOf(name)) : undefined),
    write: (name: string, content: Buffer) => writeFileSync(pathOf(name), content),
    // `force` keeps the removal of a missing file silent, as it is with a map.
    remove: (name: string) => rmSync(pathOf(name), { force: true }),
  }
}

export function createFiles(project: string, folder?: string): Router {
  const { read, write, remove } = openStore(folder)
  const refuse = (response: Response, code: number, message: string) =>
    response.status(code).json({ error: { code, message } })

  const receive = createUploads(project, LARGEST_PICTURE)
  const upload = (request: Request<{ bucket: string }>, response: Response) => {
    const file = receive(request, response)
    // Without a finished file there is nothing to check or store, and the response is left to
    // `receive`.
    if (!file) return
    const { name, type: contentType, uid, content } = file
    // The caller must be signed in, and the name must be one of the places that belong to that
    // same uid.
    const isAllowed =
      uid &&
      picturePlaces(uid).includes(name) &&
      allowedType.test(contentType) &&
      content.length <= LARGEST_PICTURE
    if (!isAllowed) return refuse(response, 403, 'Permission denied.')

    const now = new Date().toISOString()
    const description = {
      name,
      bucket: request.params.bucket,
      contentType,
      size: String(content.length),
      timeCreated: now,
      updated: now,
      downloadTokens: randomUUID(),
    }
    // A picture takes two entries, its bytes and a description under the same name plus `.json`.
    // The bytes go first, so a failed write leaves no new description without its picture. A
    // repeated upload replaces both, and its new token makes the old one useless.
    write(name, content)
    write(`${name}.json`, Buffer.from(JSON.stringify(description)))
    response.json(description)
  }

  const router = Router()
  // iPhones add the file's name to the path, and send its pieces as PUT requests.
  router.route('/v0/b/:bucket/o{/:name}').post(uploadBodies, upload).put(uploadBodies, upload)
  router.get('{/v0}/b/:bucket/o/:name', ({ params: { name }, query, headers }, response) => {
    const stored = read(`${name}.json`)
    if (!stored) return refuse(response, 404, 'Not found.')
    const description = JSON.parse(String(stored))
    const { uid } = readCaller(headers.authorization, project)
    // The owner needs no token. Others must send the one from the latest upload.
    const isOwner = uid && picturePlaces(uid).includes(name)
    if (!isOwner && query.token !== description.downloadTokens)
      return refuse(response, 403, 'Permission denied.')
    if (query.alt !== 'media') response.json(description)
    else response.type(description.contentType).send(read(name))
  })
  // These routes are for the server library, which sends no token here.
  router.get('/b/:bucket/o', ({ query: { prefix } }, response) => {
    // The prefix is used as a complete name, so the list has one item or none. `a/b` finds the
    // picture `a/b`, but not `a/b2`.
    const stored = read(`${prefix}.json`)
    const { name, updated } = JSON.parse(String(stored ?? '{}'))
    response.json({ items: stored ? [{ name, updated }] : [] })
  })
  router.delete('/b/:bucket/o/:name', ({ params: { name }, headers }, response) => {
    // Browsers add this header to DELETE requests, so web pages are turned away here.
    if (headers.origin) return refuse(response, 403, 'Permission denied.')
    if (!read(name)) return refuse(response, 404, 'Not found.')
    // The description goes first, because the download route looks for it before it reads the
    // bytes.
    for (const part of [`${name}.json`, name]) remove(part)
    response.status(204).end()
  })
  return router
}
