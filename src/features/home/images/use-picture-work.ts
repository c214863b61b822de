import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { useBusy } from '#/ui/screen/use-busy'

/**
 * Runs a task that takes pictures and reports a failure. `close` closes the sheet, which would
 * cover the message. A second press is ignored while the task runs.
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
