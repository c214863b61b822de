/*
 * Stores a user's attribution profile and entries to partner events in the cloud. The profile's
 * path contains the user's id, so there is one document per user, while each event entry is added
 * as a new document and found again by its userUid field. Profile calls report a failure and throw
 * it again, so callers have to handle it.
 */
import { AffiliateEventInfo } from '#/domain/people/affiliate-event-info'
import { AirbridgeProfile } from '#/domain/people/airbridge-profile'
import { inBackground } from '#/platform/background'
import { addDoc, deleteDoc, limit, query, setDoc, where } from '#/platform/documents'
import { reported } from './calls'
import { collectionAt, documentAt, find, list } from './records'

export class AirbridgeProfileRepository {
  get(userUid: string): Promise<AirbridgeProfile | null> {
    return find('AirbridgeProfileRepository.get', AirbridgeProfile, this.document(userUid))
  }

  async set(profile: AirbridgeProfile): Promise<AirbridgeProfile> {
    const write = setDoc(this.document(profile.userUid), profile.data())
    await reported('AirbridgeProfileRepository.set', write)
    return profile
  }

  delete({ userUid }: AirbridgeProfile): Promise<void> {
    return reported('AirbridgeProfileRepository.delete', deleteDoc(this.document(userUid)))
  }

  private document(userUid: string) {
    return documentAt(`airbridge_profiles/${userUid}`)
  }
}

/** Entries to partners' events. */
export class AffiliateEventInfoRepository {
  /**
   * Returns before the entry is written, so the caller learns nothing of a failure.
   */
  set(entry: AffiliateEventInfo): void {
    const added = addDoc(collectionAt('affiliate_event_infos'), entry.data())
    inBackground(added, 'AffiliateEventInfoRepository.set')
  }

  async getByUserUid(userUid: string): Promise<AffiliateEventInfo | null> {
    const entries = collectionAt('affiliate_event_infos')
    const own = query(entries, where('userUid', '==', userUid), limit(1))
    const label = 'AffiliateEventInfoRepository.getByUserUid'
    // Without an entry the list is empty, and its undefined first element becomes null.
    return (await list(label, AffiliateEventInfo, own))[0] ?? null
  }
}
