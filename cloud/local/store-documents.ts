import { Firestore } from '@google-cloud/firestore'
import { chunkArray } from '#/domain/lists'
import type { PageSettings } from '#/platform/settings'
import type { Documents } from './lives/documents'

const WRITES_PER_BATCH = 500

/** Past all rules, as functions write. Fields that a stored document has besides stay. */
export async function storeDocuments(
  { projectId, localCloud }: PageSettings,
  documents: Documents,
): Promise<void> {
  const database = new Firestore({
    projectId,
    host: `${localCloud!.host}:${localCloud!.documentsGrpc}`,
    ssl: false,
    customHeaders: { Authorization: 'Bearer owner' },
    ignoreUndefinedProperties: true,
  })
  await Promise.all(
    chunkArray([...documents], WRITES_PER_BATCH).map(chunk => {
      const batch = database.batch()
      for (const [path, data] of chunk) batch.set(database.doc(path), data, { merge: true })
      return batch.commit()
    }),
  )
  await database.terminate()
}
