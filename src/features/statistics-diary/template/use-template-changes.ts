/*
 * Changes the list of diary questions and carries the result to the store, the stored template and
 * the diaries. The actions returned by the hook each give `apply` a function from the old items to
 * the new ones; `apply` dispatches the new template, starts the stored edit and lets
 * `updateDiaries` run in the background. `toggle` and `add` show their toast at once, whereas
 * deleting and reordering wait for the answer of `apply` first.
 */
import { core } from '#/data/core'
import { startOfDay } from '#/domain/dates'
import {
  type DailyRetrospectTemplate,
  DEFAULT_TEMPLATE_LABELS,
  type DailyRetrospectTemplateItem as Question,
} from '#/domain/diary/daily-retrospect'
import { syncDailyRetrospectWithTemplate } from '#/domain/diary/diary-week'
import { StatisticsName } from '#/domain/lights/statistics'
import { waitAtMost } from '#/domain/wait'
import { getShownLabel, readLabel } from '#/features/statistics-diary/diary/labels'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import type { AppStore } from '#/store/create-store'
import { listDiaries } from '#/store/diary-lists'
import { editDiary } from '#/store/edit-diary'
import { useAppStore } from '#/store/hooks'
import { dailyRetrospectTemplateFetched } from '#/store/slices/daily-retrospect'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'

/** After this time a change counts as saved, because it stays queued on the device. */
const LONGEST_WAIT = 1_500

/** Applies the new questions to the diaries from today on. Earlier diaries stay unchanged. */
async function updateDiaries(store: AppStore, userUid: string): Promise<void> {
  // The range starts at midnight today, so today's diary is included even if it was written
  // earlier in the day.
  const diaries = await listDiaries({ userUid, startDate: startOfDay(new Date()) })
  // Read only now, because the template may have changed again.
  const template = store.getState().dailyRetrospect.dailyRetrospectTemplate
  // While the diaries were loading, the account may have changed or the template may have gone.
  // Without this check, one user's diaries could be matched to another user's questions.
  if (template?.userUid !== userUid) return
  for (const before of diaries) {
    const after = syncDailyRetrospectWithTemplate(before, template)
    // Compared by identity, so a diary is written only when the sync returned a different object.
    if (after !== before) inBackground(editDiary(store, { before, after }))
  }
}

/** Updates the questions optimistically. Resolves to false if the cloud rejects them. */
async function apply(store: AppStore, change: (items: Question[]) => Question[]): Promise<boolean> {
  // Kept as the `before` side of the stored edit, so it has to be read ahead of the dispatch.
  const current = store.getState().dailyRetrospect.dailyRetrospectTemplate
  if (!current) return false
  const template: DailyRetrospectTemplate = current.copyWith({
    items: change(current.items),
    updatedAt: new Date(),
  })
  // Must come before `updateDiaries` starts, because that function takes the questions from the
  // store and would otherwise work with the old ones.
  store.dispatch(dailyRetrospectTemplateFetched(template))
  const isStored = core.dailyRetrospectTemplate.edit({ before: current, after: template })
  inBackground(updateDiaries(store, template.userUid))
  // Only an explicit `false` counts as a rejection; another outcome of the wait resolves to true.
  return (await waitAtMost(LONGEST_WAIT, isStored)) !== false
}

/** The label is a question's key, so an existing question is replaced in place. */
const putting = (question: Question) => (items: Question[]) =>
  items.some(({ label }) => label === question.label)
    ? items.map(item => (item.label === question.label ? question : item))
    : [...items, question]

export function useTemplateChanges() {
  const store = useAppStore()

  // The new state is the opposite of the question passed in, not of the one in the store, so
  // callers should pass the item they currently show.
  function toggle({ label, enabled }: Question): void {
    void apply(store, putting({ label, enabled: !enabled }))
    // `enabled` is the state before the press, so a question that was on gets the message for
    // switching off.
    const message = enabled
      ? 'RETROSPECT_TEMPLATE_FORM_SCREEN_DISABLE_TOAST_MESSAGE'
      : 'RETROSPECT_TEMPLATE_FORM_SCREEN_ENABLE_TOAST_MESSAGE'
    notify({ text: t(message, { label: getShownLabel(label) }) })
  }

  function add(typed: string): void {
    const { profile } = store.getState().user
    const label = readLabel(typed)
    // Without a profile, or when `readLabel` leaves nothing of the typed text, the whole action is
    // skipped: no change, toast or event.
    if (!profile || !label) return
    const { userUid, nickname } = profile
    // With 'A' switched off in the list, adding 'A' again switches it on in its old position. A
    // label that is not in the list goes to the end.
    void apply(store, putting({ label, enabled: true }))
    const text = t('RETROSPECT_TEMPLATE_FORM_SCREEN_TOAST_MESSAGE_ADD_RETROSPECT', { nickname })
    notify({ icon: 'PelkoCheerIcon', text })
    trackEvent({ eventName: EventNames.save_new_retrospect_template_item, data: { Title: label } })
    // Typing the label of a default question still adds and tracks it, but does not raise the
    // count of custom questions.
    if (DEFAULT_TEMPLATE_LABELS.includes(label)) return
    const name = StatisticsName.customDailyRetrospectCount
    inBackground(core.statistics.increment({ userUid, name }))
  }

  const askToDelete = ({ label }: Question): void =>
    confirm({
      key: 'DeleteCustomRetrospectConfirmModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t('RETROSPECT_TEMPLATE_FORM_SCREEN_DELETE_MODAL_TITLE'),
      body: t('RETROSPECT_TEMPLATE_FORM_SCREEN_DELETE_MODAL_BODY'),
      positiveButtonLabel: t('RETROSPECT_TEMPLATE_FORM_SCREEN_DELETE_CONFIRM_MODAL_POSITIVE_LABEL'),
      isPositiveButtonLabelColorRed: true,
      async onConfirm() {
        // Filters by label when the person confirms, so it works on the items in the store at that
        // time and keeps changes made while the dialog was open. The toast appears only if the
        // change was not rejected.
        if (await apply(store, items => items.filter(item => item.label !== label)))
          notify({ text: t('RETROSPECT_TEMPLATE_FORM_SCREEN_TOAST_MESSAGE_DELETE') })
      },
    })

  async function reorder(items: Question[]): Promise<void> {
    // The function ignores the current items and replaces them all, so `items` must be the
    // complete list. A rejected change is neither tracked nor announced.
    if (!(await apply(store, () => items))) return
    trackEvent({ eventName: EventNames.change_retrospect_template_order })
    notify({ text: t('RETROSPECT_TEMPLATE_FORM_SCREEN_TOAST_MESSAGE_REORDER_RETROSPECT') })
  }

  return { toggle, add, askToDelete, reorder }
}
