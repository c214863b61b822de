import { picturePlaces } from '#/domain/people/picture-address'
import type { UserProfile } from '#/domain/people/user-profile'
import { getDownloadUrl, uploadFile } from '#/platform/files'
import { reported } from './calls'

/** Not in `core`, so that only the profile editor loads the client for files. */
export const mediaRepository = {
  /** Returns the URL. Does not overwrite the picture in the stored profile. */
  async uploadMedia(uri: string, { userUid, profileImage }: UserProfile): Promise<string> {
    const [first, second] = picturePlaces(userUid)
    const name = profileImage.includes(encodeURIComponent(first)) ? second : first
    await reported('MediaRepository.uploadMedia', uploadFile(uri, name))
    return getDownloadUrl(name)
  },
}
