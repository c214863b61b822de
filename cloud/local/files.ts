/** Pictures that people upload, under the same rules as `cloud/storage.rules`. */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { type Response, Router, raw } from 'express'
import { readCaller } from './documents/callers'

const allowedName = /^media\/\d+_profile-image$/
const allowedType = /^image\/(png|jpeg|gif|webp|heic)$/
const LARGEST_PICTURE = 5 * 1024 * 1024

interface Part {
  type: string
  content: Buffer
}

/** A description and the picture, each behind a head of its own. */
function readParts(body: Buffer, contentType = ''): Part[] {
  const [, boundary] = /boundary=["']?([^"';]+)/.exec(contentType) ?? []
  if (!boundary) return []
  const parts: Part[] = []
  const mark = Buffer.from(`--${boundary}`)
  let start = body.indexOf(mark)
  while (start >= 0) {
    const end = body.indexOf(mark, start + mark.length)
    if (end < 0) break
    const headEnd = body.indexOf('\r\n\r\n', start)
    const [, type = ''] =
      /content-type: *(\S+)/i.exec(body.toString('latin1', start, headEnd)) ?? []
    parts.push({ type, content: body.subarray(headEnd + 4, end - 2) })
    start = end
  }
  return parts
}

/** Without a folder the pictures end with the process. */
function openStore(folder?: string) {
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
  const pathOf = (name: string) => join(kept, encodeURIComponent(name))
  return {
    read: (name: string) => (existsSync(pathOf(name)) ? readFileSync(pathOf(name)) : undefined),
    write: (name: string, content: Buffer) => writeFileSync(pathOf(name), content),
    remove: (name: string) => rmSync(pathOf(name), { force: true }),
  }
}

export function createFiles(project: string, folder?: string): Router {
  const { read, write, remove } = openStore(folder)
  const refuse = (response: Response, code: number, message: string) =>
    response.status(code).json({ error: { code, message } })

  const router = Router()
  router.post(
    '/v0/b/:bucket/o',
    raw({ type: () => true, limit: 2 * LARGEST_PICTURE }),
    (request, response) => {
      const name = String(request.query.name)
      const picture = readParts(request.body, request.headers['content-type'])[1]
      const { uid } = readCaller(request.headers.authorization, project)
      const isAllowed =
        uid &&
        allowedName.test(name) &&
        picture &&
        allowedType.test(picture.type) &&
        picture.content.length <= LARGEST_PICTURE &&
        !read(name)
      if (!isAllowed) return refuse(response, 403, 'Permission denied.')

      const now = new Date().toISOString()
      const description = {
        name,
        bucket: request.params.bucket,
        contentType: picture.type,
        size: String(picture.content.length),
        timeCreated: now,
        updated: now,
        downloadTokens: 'open',
      }
      write(name, picture.content)
      write(`${name}.json`, Buffer.from(JSON.stringify(description)))
      response.json(description)
    },
  )
  router.get('{/v0}/b/:bucket/o/:name', (request, response) => {
    const { name } = request.params
    const description = allowedName.test(name) && read(`${name}.json`)
    if (!description) return refuse(response, 404, 'Not found.')
    if (request.query.alt !== 'media') response.type('json').send(description)
    else response.type(JSON.parse(String(description)).contentType).send(read(name))
  })
  // The server library's address. It shows no token here, but neither does it come from a page.
  router.delete('/b/:bucket/o/:name', ({ params: { name }, headers }, response) => {
    if (headers.origin) return refuse(response, 403, 'Permission denied.')
    if (!allowedName.test(name) || !read(name)) return refuse(response, 404, 'Not found.')
    for (const part of [`${name}.json`, name]) remove(part)
    response.status(204).end()
  })
  return router
}
