import { AirbridgeProfile } from '#/domain/airbridge-profile'
import { setDoc } from '#/platform/documents'
import { reported } from './calls'
import { documentAt, find } from './records'

export class AirbridgeProfileRepository {
  get(userUid: string): Promise<AirbridgeProfile | null> {
    return find('AirbridgeProfileRepository.get', AirbridgeProfile, this.document(userUid))
  }

  async set(profile: AirbridgeProfile): Promise<AirbridgeProfile> {
    const write = setDoc(this.document(profile.userUid), profile.data())
    await reported('AirbridgeProfileRepository.set', write)
    return profile
  }

  private document(userUid: string) {
    return documentAt(`airbridge_profiles/${userUid}`)
  }
}
