import { Firestore } from '@google-cloud/firestore'
import { chunkArray } from '#/domain/lists'
import type { PageSettings } from '#/platform/settings'
import type { Documents } from './lives/documents'

/** Bypasses the access rules, as functions do. */
export function openDatabase({ projectId, localCloud }: PageSettings): Firestore {
  // Otherwise the library queries the network to find out whether it runs on a hosted machine.
  process.env.METADATA_SERVER_DETECTION = 'none'
  return new Firestore({
    projectId,
    host: `${localCloud!.host}:${localCloud!.documentsGrpc}`,
    ssl: false,
    customHeaders: { Authorization: 'Bearer owner' },
    ignoreUndefinedProperties: true,
  })
}

/** Keeps each batch below the cloud's limit of 10 MiB. */
const WRITES_PER_BATCH = 500

/** Keeps the documents' order, because the cloud deletes a record whose habit does not exist. */
export async function storeDocuments(database: Firestore, documents: Documents): Promise<void> {
  for (const chunk of chunkArray([...documents], WRITES_PER_BATCH)) {
    const batch = database.batch()
    for (const [path, data] of chunk) batch.set(database.doc(path), data)
    await batch.commit()
  }
}
