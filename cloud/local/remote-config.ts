/**
 * Values that operators can change without a release. None are set at first. A PUT to
 * /remote-config with `{ key: text }` replaces all of them and reaches open pages immediately.
 */
import { json, type Response, Router } from 'express'

export function createRemoteConfig(): Router {
  let entries: Record<string, string> = {}
  let version = 1
  const listeners = new Set<Response>()
  const router = Router()

  router.post('/v1/projects/:project/namespaces/firebase\\:fetch', (_, response) => {
    response.set('ETag', `version-${version}`)
    response.json({ entries, state: 'UPDATE', templateVersion: String(version) })
  })
  router.post(
    '/v1/projects/:project/namespaces/firebase\\:streamFetchInvalidations',
    (_, response) => {
      response.type('json').write('[')
      listeners.add(response)
      response.on('close', () => listeners.delete(response))
    },
  )
  router.get('/remote-config', (_, response) => {
    response.json(entries)
  })
  router.put('/remote-config', json(), (request, response) => {
    entries = request.body
    version += 1
    for (const listener of listeners)
      listener.write(`{"latestTemplateVersionNumber":"${version}"},`)
    response.json({ version })
  })
  return router
}
