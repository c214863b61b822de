import { useSetAtom } from 'jotai'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { groupingInfosAtom } from '#/features/todos-goals/organize/use-organize-item'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray20, gray60, gray80, gray90, highlightColor1 } from '#/ui/colors'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { CheckIcon } from '#/ui/icons'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'

/** Picks existing routines for the group in the form below; they join in the order of the taps. */
export default function SelectRoutineInfoScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.SelectRoutineInfoScreen>) {
  const setMembers = useSetAtom(groupingInfosAtom)
  const [selection, setSelection] = useState<OrganizeItemInfo[]>([])
  const toggle = (item: OrganizeItemInfo) =>
    setSelection(held =>
      held.includes(item) ? held.filter(other => other !== item) : [...held, item],
    )
  const add = () => {
    setMembers(members => [...members, ...selection])
    setSelection([])
    navigation.goBack()
  }

  return (
    <Page
      style={styles.page}
      footer={
        <SubmitButtonWrapper
          label={t('SELECT_ROUTINE_INFO_SCREEN_CTA')}
          isIncomplete={selection.length === 0}
          disabled={selection.length === 0}
          onPress={add}
        />
      }
    >
      {params.itemInfos.length === 0 && (
        <Paragraph1 color={gray60} textAlign="center" style={styles.empty}>
          {t('SELECT_ROUTINE_INFO_SCREEN_EMPTY_ITEM')}
        </Paragraph1>
      )}
      {params.itemInfos.map(item => {
        const isSelected = selection.includes(item)
        return (
          <Touchable
            key={item.id}
            role="checkbox"
            aria-checked={isSelected}
            onPress={() => toggle(item)}
            style={[styles.pill, isSelected && styles.selected]}
          >
            <Paragraph1
              color={gray90}
              fontWeight={isSelected ? 'bold' : 'normal'}
              textAlign="center"
              style={styles.title}
            >
              {item.title}
            </Paragraph1>
            {isSelected && <CheckIcon fillColor={gray90} />}
          </Touchable>
        )
      })}
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { gap: 10 },
  empty: { marginVertical: 'auto' },
  pill: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 26,
    borderColor: gray20,
  },
  selected: { borderColor: gray80, backgroundColor: highlightColor1 },
  title: { flexShrink: 1 },
})
