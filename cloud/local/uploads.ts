/** Receives uploads. Browsers send a file in one request, mobile devices in several pieces. */
import { randomUUID } from 'node:crypto'
import { json, type Request, type Response, raw } from 'express'
import { readCaller } from './documents/callers'

const LARGEST_PIECE = 10 * 1024 * 1024

export interface Upload {
  name: string
  type: string
  /** The sender, or null when signed out. */
  uid: string | null
  content: Buffer
}

/** Splits a multipart body, which contains a description and the file. */
function readParts(body: Buffer, contentType = ''): Pick<Upload, 'type' | 'content'>[] {
  const [, boundary] = /boundary=["']?([^"';]+)/.exec(contentType) ?? []
  if (!boundary) return []
  const parts = []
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

export const uploadBodies = [json(), raw({ type: () => true, limit: LARGEST_PIECE })]

/** Answers all requests of an upload except the last, for which it returns the complete file. */
export function createUploads(project: string, largest: number) {
  const begun = new Map<string, Upload>()

  function begin(request: Request, response: Response, file: Omit<Upload, 'type' | 'content'>) {
    const id = randomUUID()
    begun.set(id, { ...file, type: String(request.body?.contentType), content: Buffer.alloc(0) })
    const address = new URL(request.originalUrl, `http://${request.headers.host}`)
    address.searchParams.set('upload_id', id)
    response.set({ 'X-Goog-Upload-Status': 'active', 'X-Goog-Upload-URL': address.href }).end()
  }

  return (request: Request, response: Response): Upload | undefined => {
    const command = request.get('X-Goog-Upload-Command')
    const name = String(request.query.name)
    const { uid } = readCaller(request.headers.authorization, project)
    if (!command) {
      const [, file = { type: '', content: Buffer.alloc(0) }] = readParts(
        request.body,
        request.headers['content-type'],
      )
      return { name, uid, ...file }
    }
    if (command === 'start') return void begin(request, response, { name, uid })

    const id = String(request.query.upload_id)
    const upload = begun.get(id)
    if (!upload) return void response.status(404).end()
    if (command.includes('upload') && Buffer.isBuffer(request.body)) {
      // The client sends a piece again if its response was lost.
      const before = upload.content.subarray(0, Number(request.get('X-Goog-Upload-Offset')))
      upload.content = Buffer.concat([before, request.body])
    }
    const isOver = command.includes('finalize') || upload.content.length > largest
    response.set({
      'X-Goog-Upload-Status': isOver ? 'final' : 'active',
      'X-Goog-Upload-Size-Received': String(upload.content.length),
    })
    if (!isOver) return void response.end()
    begun.delete(id)
    return upload
  }
}
