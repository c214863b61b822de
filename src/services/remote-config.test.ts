/*
 * Runs the remote config client against a local HTTP server that answers each request with the
 * same entries, and checks what the repository makes of them. The server reads `status` for every
 * response, so the test turns a failing fetch into a successful one between two calls of
 * `initialize`. The repository is imported only once the server's port and the browser globals are
 * set, because a static import would load it before them.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { Language } from '#/domain/language'

/**
 * Every value is a text, so lists and objects have to be parsed. Of the three experiments only the
 * first has both an id and a variant.
 */
const entries = {
  minimum_required_version_ios: '4.10',
  withdrawal_survey_link_english: 'https://survey.test/en',
  blacklist_user_ids: '["u1"]',
  detailed_logging_target_user_ids: 'not JSON',
  experiment_intro: '{"id":"ex109_intro_funnel","variant":"a","note":"kept"}',
  experiment_without_variant: '{"id":"ex1"}',
  experiment_broken: '{',
}

let server: Server
let status = 400
let remoteConfigRepository: typeof import('./remote-config').remoteConfigRepository

beforeAll(async () => {
  server = createServer((_request, response) => {
    response.writeHead(status, { ETag: 'e1', 'Content-Type': 'application/json' })
    response.end(JSON.stringify({ entries, state: 'UPDATE', templateVersion: 1 }))
  })
  // Port 0 lets the system pick a free port, which is read back below.
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done))
  const { port } = server.address() as AddressInfo
  process.env.EXPO_PUBLIC_LOCAL_CLOUD = JSON.stringify({ host: '127.0.0.1', services: port })
  // The client expects to run in a browser.
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('navigator', { language: 'en' })
  ;({ remoteConfigRepository } = await import('./remote-config'))
})

afterAll(() => server.close())

test('a failed fetch does not throw, and unreadable values count as missing', async () => {
  await remoteConfigRepository.initialize()
  expect(remoteConfigRepository.getMinimumRequiredVersion()).toBe('')

  status = 200
  await remoteConfigRepository.initialize()
  // The fetched value is active by now, but `isWeb` still holds, and a browser gets an empty
  // version.
  expect(remoteConfigRepository.getMinimumRequiredVersion()).toBe('')
  ;(await import('#/platform/device')).device.isWeb = false
  expect(remoteConfigRepository.getMinimumRequiredVersion()).toBe('4.10')
  // Spanish has no entry of its own among the survey languages, so the English link is used.
  expect(remoteConfigRepository.getWithdrawalSurveyLink(Language.ES)).toBe('https://survey.test/en')
  expect(remoteConfigRepository.getBlacklistUserIds()).toEqual(['u1'])
  expect(remoteConfigRepository.getDetailedLoggingTargetUserIds()).toEqual([])
  expect(remoteConfigRepository.getSandboxExperiments()).toEqual([
    { id: 'ex109_intro_funnel', variant: 'a', note: 'kept' },
  ])
})
