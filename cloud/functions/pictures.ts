import { getStorage } from 'firebase-admin/storage'
import { picturePlaces } from '#/domain/people/picture-address'

export async function deletePictures(userUid: string): Promise<void> {
  const bucket = getStorage().bucket()
  for (const place of picturePlaces(userUid))
    await bucket.file(place).delete({ ignoreNotFound: true })
}

/** Deletes a picture that the profile no longer shows, unless a newer one has replaced the file. */
export async function deleteFormerPicture(
  userUid: string,
  address: string,
  goneSince: Date,
): Promise<void> {
  const place = picturePlaces(userUid).find(name => address.includes(encodeURIComponent(name)))
  if (!place) return
  const [files] = await getStorage().bucket().getFiles({ prefix: place })
  for (const file of files)
    if (new Date(file.metadata.updated!) < goneSince) await file.delete({ ignoreNotFound: true })
}
