/*
 * Gives a profile form an upload action and a flag that is set while it runs. The action asks for
 * photo permission, opens the picker, uploads the square photo and hands the resulting address to
 * the caller's callback. A failure on the way is reported through `run` as a short notice.
 */
import { mediaRepository } from '#/data/media'
import type { UserProfile } from '#/domain/people/user-profile'
import { withTimeout } from '#/domain/wait'
import { EXTERNAL_STORAGE_PERMISSIONS_BLOCKED_KEY } from '#/features/home/images/save-permission'
import { showPermissionMissing } from '#/features/social/permission-missing-modal'
import { t } from '#/localization/translation'
import { pickSquarePhoto, requestPhotoPermission } from '#/platform/photo-picker'
import { kvStorage } from '#/platform/storage'
import { notify } from '#/services/modality'
import { PermissionTypes, usePermissionDeniedAlert } from '#/ui/permission-denied-alert'
import { useBusy } from '#/ui/screen/use-busy'

const PHOTO_SIZE = 185
/** Without a timeout, the client would retry for minutes. */
const UPLOAD_TIMEOUT = 20_000

const tellFailure = () =>
  notify({ icon: 'PelkoWarnIcon', text: t('EDIT_PROFILE_SCREEN_UPLOAD_FAILED'), delay: 3_000 })

/** Uploads a photo as soon as it is picked, and passes its URL to the form. */
export function usePhotoUpload(profile: UserProfile, onUploaded: (address: string) => void) {
  const { isBusy, run } = useBusy()
  const { openAndroidPermissionDeniedAlert } = usePermissionDeniedAlert()

  async function pickAndUpload(): Promise<void> {
    const permission = await requestPhotoPermission()
    if (permission === 'blocked') {
      // The key is read before it is set below, so the first block opens the Android alert and
      // later ones the modal.
      if (kvStorage.getString(EXTERNAL_STORAGE_PERMISSIONS_BLOCKED_KEY))
        showPermissionMissing('EditProfilePermissionMissing')
      else openAndroidPermissionDeniedAlert(PermissionTypes.READ_MEDIA_IMAGES)
      kvStorage.set(EXTERNAL_STORAGE_PERMISSIONS_BLOCKED_KEY, 'true')
    }
    const photo = permission === 'granted' && (await pickSquarePhoto(PHOTO_SIZE))
    if (!photo) return
    // The 20 seconds cover only the upload, since the permission request and the picker are
    // awaited earlier.
    onUploaded(await withTimeout(UPLOAD_TIMEOUT, mediaRepository.uploadMedia(photo, profile)))
  }

  return {
    isUploading: isBusy,
    upload: () => void run(pickAndUpload, { timeout: null, onFailure: tellFailure }),
  }
}
