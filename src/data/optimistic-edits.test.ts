import { initializeApp } from 'firebase/app'
import { getFirestore } from 'firebase/firestore'
import { expect, test, vi } from 'vitest'
import { startOfDay } from '#/domain/dates'
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { wait } from '#/domain/wait'
import { cloudApp } from '#/platform/cloud-app'
import { recentErrors } from '#/platform/diagnostics'
import {
  database,
  disableNetwork,
  doc,
  enableNetwork,
  type Transaction,
  waitForPendingWrites,
} from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { core } from './core'
import { hasWaitingEdits, OptimisticEdits, rewrite, sendWaitingEdits } from './optimistic-edits'
import { become, signUp } from './testing/people'
import { keepForLater } from './testing/waiting-edits'

/** Android's client reports every failed read in a transaction as `unknown`. */
vi.mock('#/platform/documents', async importOriginal => {
  const documents = await importOriginal<typeof import('#/platform/documents')>()
  const runTransaction: typeof documents.runTransaction = (database, update) =>
    documents.runTransaction(database, transaction => {
      const get = transaction.get.bind(transaction)
      const getOnAndroid: Transaction['get'] = reference =>
        get(reference).catch(() => {
          throw Object.assign(new Error('Denied'), { code: 'firestore/unknown' })
        })
      return update(Object.assign(transaction, { get: getOnAndroid }))
    })
  return { ...documents, runTransaction }
})

test('a refused edit does not block the next one', async () => {
  const { uid: stranger } = await signUp()
  const { uid } = await signUp()
  const edits = new OptimisticEdits<string>({
    name: 'test',
    ownerOf: () => uid,
    thingOf: owner => owner,
    async apply([kept]) {
      const reference = doc(database, `users/${kept!.edit}/statistics/inviteeCount`)
      await rewrite(
        () => [reference],
        () => {},
      )
      return [reference]
    },
  })
  const taken = [edits.add(stranger), edits.add(uid)]
  expect(await Promise.all(taken)).toEqual([false, true])
  expect(recentErrors.splice(0)).toMatchObject([{ label: 'test' }])
})

test('an edit that keeps failing is retried less and less often, and blocks no other', async () => {
  const { uid } = await signUp()
  const attempts: string[] = []
  // The format of older versions of the app.
  kvStorage.set('failing', JSON.stringify([{ device: 'old', number: 1, edit: 'left' }]))
  const edits = new OptimisticEdits<string>({
    name: 'failing',
    ownerOf: () => uid,
    thingOf: thing => thing,
    async apply([kept]) {
      attempts.push(kept!.edit)
      if (kept!.edit === 'busy') throw Object.assign(new Error('Busy'), { code: 'aborted' })
      return []
    },
  })
  void edits.add('busy')
  expect(await edits.add('free')).toBe(true)
  expect(attempts).toContain('left')
  await wait(5_000)
  expect(attempts.filter(thing => thing === 'busy').length).toBeLessThanOrEqual(4)
  expect(edits.waiting).toMatchObject([{ edit: 'busy' }])
  edits.forget(uid)
})

test('an edit waits for the next start if the client has crashed', async () => {
  const { uid } = await signUp()
  const crashed = getFirestore(initializeApp(cloudApp.options, 'crashed'))
  const crash = () => Promise.reject(new Error('Disk full'))
  await expect(Reflect.get(crashed, '_queue').enqueue(crash)).rejects.toThrow('Disk full')
  const attempts: string[] = []
  const edits = new OptimisticEdits<string>({
    name: 'crashed',
    ownerOf: () => uid,
    thingOf: thing => thing,
    async apply([kept]) {
      attempts.push(kept!.edit)
      await waitForPendingWrites(crashed)
      return []
    },
  })
  void edits.add('move')
  await expect.poll(() => attempts.length).toBeGreaterThan(1)
  expect(edits.waiting).toMatchObject([{ edit: 'move' }])
  edits.forget(uid)
})

test('an edit whose answer never comes, because the session has ended, is sent in the next one', async () => {
  const kim = await signUp()
  const attempts: string[] = []
  const edits = new OptimisticEdits<string>({
    name: 'unanswered',
    ownerOf: () => kim.uid,
    thingOf: thing => thing,
    async apply([kept]) {
      attempts.push(kept!.edit)
      return attempts.length === 1 ? new Promise(() => {}) : []
    },
  })
  void edits.add('late')
  await expect.poll(() => attempts).toEqual(['late'])
  await signUp()
  await become(kim)
  expect(await edits.add('next')).toBe(true)
  await edits.send()
  expect(attempts.sort()).toEqual(['late', 'late', 'next'])
})

test('a text written offline in several steps is stored once, even if it is sent again', async () => {
  const { uid: userUid } = await signUp()
  const date = startOfDay(new Date())
  const write = (contents: string) =>
    new DailyRetrospect({
      ...{ userUid, date, icon: '😀', createdAt: date, updatedAt: date },
      items: [
        {
          label: 'a',
          contents,
          enabled: true,
          secret: true,
          isAppliedInSecretRetrospectCount: false,
        },
      ],
    })
  const read = async () =>
    (await core.dailyRetrospect.list({ userUid, dateGte: date })).map(
      ({ items }) => items[0]?.contents,
    )
  await core.dailyRetrospect.set(write('Soup'))

  await disableNetwork(database)
  const steps = ['', 'A quite day', 'A quiet day'].map(write)
  const taken = steps
    .slice(1)
    .map((after, index) => core.dailyRetrospect.edit({ before: steps[index]!, after }))
  const bringBack = keepForLater('DailyRetrospectRepository.edit')
  expect(await read()).toEqual(['Soup\nA quiet day'])
  await enableNetwork(database)
  expect(await Promise.all(taken)).toEqual([true, true])
  expect(await read()).toEqual(['Soup\nA quiet day'])

  bringBack()
  expect(await read()).toEqual(['Soup\nA quiet day'])
  await sendWaitingEdits()
  expect(hasWaitingEdits()).toBe(false)
  expect(await read()).toEqual(['Soup\nA quiet day'])
})
