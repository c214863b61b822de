/**
 * A picture's name does not say whose it is, and a profile can name anybody's. So it belongs to the
 * first profile that shows it: `pictures/{name}` remembers which.
 */
import { getStorage } from 'firebase-admin/storage'
import { asText } from '#/domain/typed-fields'
import { takeAll } from './records'
import { database } from './setup'

const pictures = database.collection('pictures')

const fileOf = (name: string) => getStorage().bucket().file(`media/${name}`)

export async function claimPicture(userUid: string, address: unknown): Promise<void> {
  const [, name] = /\/o\/media%2F(\d{1,20}_profile-image)(\?|$)/.exec(asText(address)) ?? []
  if (!name) return
  // Names are times: without this, one could claim those of tomorrow.
  const [isStored] = await fileOf(name).exists()
  if (!isStored) return
  await database.runTransaction(async transaction => {
    const claim = await transaction.get(pictures.doc(name))
    if (!claim.exists) transaction.set(claim.ref, { userUid })
  })
}

/** The earlier ones too. */
export async function deletePictures(userUid: string): Promise<void> {
  await takeAll(pictures.where('userUid', '==', userUid).select(), async page => {
    for (const { id, ref } of page) {
      await fileOf(id).delete({ ignoreNotFound: true })
      await ref.delete()
    }
  })
}
