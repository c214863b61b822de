import { expect, test, vi } from 'vitest'
import { recentErrors } from '#/platform/diagnostics'
import { database, doc, type Transaction } from '#/platform/documents'
import { KeptEdits, rewrite } from './kept-edits'
import { signUp } from './testing/people'

/** Android's client calls whatever goes wrong with a transaction's read unknown. */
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

test('an edit that the cloud refuses to a phone does not hold back the next one', async () => {
  const { uid: stranger } = await signUp()
  const { uid } = await signUp()
  const edits = new KeptEdits<string>({
    name: 'test',
    ownerOf: () => uid,
    thingOf: owner => owner,
    async apply([owner]) {
      const reference = doc(database, `users/${owner}/statistics/inviteeCount`)
      await rewrite(
        () => [reference],
        () => {},
      )
      return reference
    },
  })
  const taken = [edits.add(stranger), edits.add(uid)]
  expect(await Promise.all(taken)).toEqual([false, true])
  expect(recentErrors.splice(0)).toMatchObject([{ label: 'test' }])
})
