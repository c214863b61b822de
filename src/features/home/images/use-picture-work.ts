import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { useBusy } from '#/ui/screen/use-busy'

/**
 * Runs what takes pictures, and tells when it fails; `close` takes away the sheet that would cover
 * the message. It lasts longer than a double press, which would give two.
 */
export function usePictureWork(close: () => void) {
  const { run } = useBusy()
  const onFailure = () => {
    close()
    notify({ icon: 'PelkoWarnIcon', text: t('COMMON_PICTURE_FAILED'), delay: 2_000 })
  }
  return (label: string, work: () => Promise<void>) =>
    void run(work, { label, timeout: null, onFailure })
}
