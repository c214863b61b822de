import { getStorage } from 'firebase-admin/storage'
import { picturePlaces } from '#/domain/people/picture-address'

export async function deletePictures(userUid: string): Promise<void> {
  const bucket = getStorage().bucket()
  for (const place of picturePlaces(userUid))
    await bucket.file(place).delete({ ignoreNotFound: true })
}

/** For a picture that its profile shows no more. The next one may lie in its place by now. */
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
