import { getStorage } from 'firebase-admin/storage'
import { picturePlaces } from '#/domain/people/picture-address'

export async function deletePictures(userUid: string): Promise<void> {
  const bucket = getStorage().bucket()
  for (const place of picturePlaces(userUid))
    await bucket.file(place).delete({ ignoreNotFound: true })
}
