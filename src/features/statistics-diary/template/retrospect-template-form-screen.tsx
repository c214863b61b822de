/*
 * Shows the diary template as a sortable list in which questions can be switched on or off,
 * deleted, reordered or added. The template comes from the store and the actions from
 * `useTemplateChanges`, so an edit goes out through an action and comes back as a new template
 * that renders the list again. No draft is kept here, which is why there is no save button. Adding
 * goes through a dialog whose text is passed on to `add`.
 */
import equal from 'fast-deep-equal'
import { type ScrollView, StyleSheet, View } from 'react-native'
import { useAnimatedRef } from 'react-native-reanimated'
import { MOST_QUESTIONS } from '#/domain/bounds'
import { getShownLabel } from '#/features/statistics-diary/diary/labels'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray10, gray30, gray50, gray70, gray90, white } from '#/ui/colors'
import { PlusThickIcon } from '#/ui/icons/later'
import { Switch } from '#/ui/inputs/switch'
import { Empty, Loading } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { SortableList } from '#/ui/sortable/sortable-list'
import { Touchable } from '#/ui/touchable'
import { Headline3, Headline5, Paragraph1, Paragraph2 } from '#/ui/typography'
import { CreateRetrospectItemModal } from './create-retrospect-item-modal'
import { useLeavingEvent } from './use-leaving-event'
import { useTemplateChanges } from './use-template-changes'

/** Edits the diary's questions. Every change is saved immediately. */
export default function RetrospectTemplateFormScreen() {
  // Stays empty until the template is in the store, hence the loading branch below.
  const template = useAppSelector(({ dailyRetrospect }) => dailyRetrospect.dailyRetrospectTemplate)
  // Tested before the template itself, so the offline text wins even if a template is present.
  const isUnavailable = useAppSelector(
    ({ dailyRetrospect }) => dailyRetrospect.isTemplateUnavailable,
  )
  // A missing profile gives an empty nickname, so the heading can still be rendered.
  const nickname = useAppSelector(({ user }) => user.profile?.nickname ?? '')
  const { toggle, add, askToDelete, reorder } = useTemplateChanges()
  // Shared by the page, which scrolls, and the sortable list, which needs the same scroll view
  // while a row is dragged.
  const scrollRef = useAnimatedRef<ScrollView>()
  // Has to stay above the early returns, because React needs the same hooks in the same order on
  // each render.
  useLeavingEvent()

  // A listener loads the template once the network is back.
  if (isUnavailable) return <Empty text={t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')} />
  if (!template) return <Loading />

  // The dialog is closed first, and `add` runs only if `close()` returns a truthy value. When it
  // returns a falsy one, the typed question is dropped.
  const askForQuestion = () =>
    showDialog('CreateRetrospectItemModal', close => (
      <CreateRetrospectItemModal onRequestClose={close} onSave={label => close() && add(label)} />
    ))
  const deleteLabel = t('RETROSPECT_TEMPLATE_FORM_SCREEN_DELETE')

  // Rows are keyed by the stored label, while people see the result of `getShownLabel`.
  // `onReorder` compares the dropped order with the current one by content, so putting a row back
  // where it was causes no write, event or toast. The add button is rendered only while the number
  // of questions is below `MOST_QUESTIONS`, and it disappears when the list reaches that number.
  return (
    <Page color={gray5} scrollRef={scrollRef} style={styles.page}>
      <Headline3 role="heading" color={gray90}>
        {t('RETROSPECT_TEMPLATE_FORM_SCREEN_HEADER', { nickname })}
      </Headline3>
      <View style={styles.card}>
        <SortableList
          items={template.items}
          keyOf={({ label }) => label}
          titleOf={({ label }) => getShownLabel(label)}
          dragFrom="handle"
          scrollRef={scrollRef}
          onReorder={items => equal(items, template.items) || reorder(items)}
          renderItem={(item, { index, handle }) => (
            <View style={[styles.row, index > 0 && styles.divided]}>
              {handle}
              <Paragraph1 color={item.enabled ? gray90 : gray50} style={styles.label}>
                {getShownLabel(item.label)}
              </Paragraph1>
              <Switch
                aria-label={getShownLabel(item.label)}
                checked={item.enabled}
                onChange={() => toggle(item)}
              />
              <Touchable
                aria-label={`${deleteLabel}, ${getShownLabel(item.label)}`}
                onPress={() => askToDelete(item)}
                style={styles.delete}
              >
                <Paragraph2 color={gray70}>{deleteLabel}</Paragraph2>
              </Touchable>
            </View>
          )}
        />
      </View>
      {template.items.length < MOST_QUESTIONS && (
        <Touchable onPress={askForQuestion} style={styles.add}>
          <Headline5 color={gray70}>
            {t('RETROSPECT_TEMPLATE_FORM_SCREEN_ADD_RETROSPECT')}
          </Headline5>
          <PlusThickIcon width={16} height={16} fillColor={gray70} />
        </Touchable>
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { gap: 16 },
  card: { paddingHorizontal: 8, borderRadius: 12, backgroundColor: white },
  row: { minHeight: 70, flexDirection: 'row', alignItems: 'center', backgroundColor: white },
  divided: { borderTopWidth: 1, borderColor: gray10 },
  label: { flex: 1, minWidth: 0, paddingVertical: 8, paddingRight: 8 },
  delete: { paddingVertical: 12, paddingLeft: 12, paddingRight: 8 },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 18,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 12,
    borderColor: gray30,
  },
})
