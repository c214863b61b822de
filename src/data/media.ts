import { getDownloadUrl, uploadFile } from '#/platform/files'
import { reported } from './calls'

/** Apart from `core`, so that only the profile's editor loads the client for files. */
export const mediaRepository = {
  /** Answers with the picture's address. The rules refuse a name that is taken. */
  async uploadMedia(uri: string): Promise<string> {
    const name = `media/${Date.now()}_profile-image`
    await reported('MediaRepository.uploadMedia', uploadFile(uri, name))
    return getDownloadUrl(name)
  },
}
