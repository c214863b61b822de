import { Firestore } from '@google-cloud/firestore'
import { chunkArray } from '#/domain/lists'
import type { PageSettings } from '#/platform/settings'
import type { Documents } from './lives/documents'

/** Past all rules, as functions read and write. */
export function openDatabase({ projectId, localCloud }: PageSettings): Firestore {
  // Without it the library asks the network whether it runs on a hosted machine.
  process.env.METADATA_SERVER_DETECTION = 'none'
  return new Firestore({
    projectId,
    host: `${localCloud!.host}:${localCloud!.documentsGrpc}`,
    ssl: false,
    customHeaders: { Authorization: 'Bearer owner' },
    ignoreUndefinedProperties: true,
  })
}

const WRITES_PER_BATCH = 500

/** In their order: the cloud removes a record whose habit is not there yet. */
export async function storeDocuments(database: Firestore, documents: Documents): Promise<void> {
  for (const chunk of chunkArray([...documents], WRITES_PER_BATCH)) {
    const batch = database.batch()
    for (const [path, data] of chunk) batch.set(database.doc(path), data)
    await batch.commit()
  }
}
