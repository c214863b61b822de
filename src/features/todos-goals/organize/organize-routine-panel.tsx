import { useAtomValue } from 'jotai'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { Platform, type ScrollView, StyleSheet, View } from 'react-native'
import { useAnimatedRef } from 'react-native-reanimated'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import {
  mapGroupedToOrganizeItemInfoList,
  mapOrganizeItemInfoListToGrouped,
} from '#/domain/home-table/organize'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector } from '#/store/hooks'
import { gray70, gray80, gray90 } from '#/ui/colors'
import { ArrowFillIcon } from '#/ui/icons'
import { Loading, LoadingFailed } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { SortableList } from '#/ui/sortable/sortable-list'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph2 } from '#/ui/typography'
import { OrganizeItemRowWithoutRecordCell as Row } from './item-row'
import { type PanelProps, SaveBar } from './save-bar'
import { useOrganizeItem } from './use-organize-item'

/** A routine, or a group as a list of its owner and members. */
type Entry = OrganizeItemInfo | OrganizeItemInfo[]

const isGroup = (entry: Entry): entry is OrganizeItemInfo[] => Array.isArray(entry)
const leaderOf = (entry: Entry): OrganizeItemInfo => (isGroup(entry) ? entry[0]! : entry)
const isOwner = ({ variant }: OrganizeItemInfo) => variant === HomeTableItemVariant.GroupOwner

/** Splits a group that has no owner into its members, and drops an owner without members. */
function dissolve(entry: Entry): Entry[] {
  const items = [entry].flat()
  return items.length > 1 && isOwner(items[0]!) ? [items] : items.filter(item => !isOwner(item))
}

interface ArrowProps {
  title: string
  isOpen: boolean
  /** Opening or closing a group remounts all rows, so the pressed arrow has to regain the focus. */
  wasPressed: boolean
  onPress(): void
}

function GroupArrow({ title, isOpen, wasPressed, onPress }: ArrowProps) {
  const button = useRef<View>(null)
  useEffect(() => {
    if (wasPressed && Platform.OS === 'web') button.current?.focus()
  }, [wasPressed])
  return (
    <Touchable
      ref={button}
      aria-label={title}
      aria-expanded={isOpen}
      onPress={onPress}
      style={styles.arrow}
    >
      <ArrowFillIcon width={14} height={14} fillColor={gray80} style={isOpen && styles.open} />
    </Touchable>
  )
}

/** Lets people sort one list at a time: all entries, or the members of the open group. */
export function OrganizeRoutinePanel({ isModified, onModify, onSaved }: PanelProps) {
  const { itemInfos, isVisibleIndicator, hasFailed, refresh, holdStill, submitOrganizeItem } =
    useOrganizeItem()
  const today = useAppSelector(({ home }) => home.currentDate)
  const date = formatLocaleDateString(today, 'month_long_day_numeric', useAtomValue(languageAtom))
  const scrollRef = useAnimatedRef<ScrollView>()
  const [edited, setEdited] = useState<Entry[]>()
  const [lastPressed, setLastPressed] = useState<{ id: string; isOpen: boolean }>()
  const openId = lastPressed?.isOpen ? lastPressed.id : undefined
  if (hasFailed) return <LoadingFailed onRetry={refresh} />
  if (isVisibleIndicator) return <Loading />

  const entries = edited ?? mapOrganizeItemInfoListToGrouped(itemInfos).flatMap(dissolve)
  const numbers = new Map(
    entries.filter(entry => !isGroup(entry)).map((entry, at) => [entry, at + 1]),
  )

  const reorder = (next: Entry[]) => {
    holdStill()
    setEdited(next)
    onModify()
  }

  const save = () => {
    submitOrganizeItem(mapGroupedToOrganizeItemInfoList(entries))
    onSaved(EventNames.change_routine_order)
  }

  function renderArrow({ id, title }: OrganizeItemInfo) {
    const isOpen = id === openId
    return (
      <GroupArrow
        title={title}
        isOpen={isOpen}
        wasPressed={id === lastPressed?.id}
        onPress={() => setLastPressed({ id, isOpen: !isOpen })}
      />
    )
  }

  /** The routines between two groups form one block. */
  function renderClosed(entry: Entry, index: number, handle?: ReactNode) {
    const isEdge = (neighbour?: Entry) => isGroup(entry) || !neighbour || isGroup(neighbour)
    const isLast = isEdge(entries[index + 1])
    return (
      <View style={isLast && styles.block}>
        <Row
          info={leaderOf(entry)}
          number={handle ? numbers.get(entry) : undefined}
          left={isGroup(entry) ? renderArrow(leaderOf(entry)) : undefined}
          handle={handle}
          isFirst={isEdge(entries[index - 1])}
          isLast={isLast}
        />
      </View>
    )
  }

  function renderOpen(group: OrganizeItemInfo[]) {
    const owner = leaderOf(group)
    const members = group.slice(1)
    return (
      <View style={styles.block}>
        <Row info={owner} left={renderArrow(owner)} isFirst isLast={false} />
        <SortableList
          items={members}
          keyOf={({ id }) => id}
          titleOf={({ title }) => title}
          scrollRef={scrollRef}
          onReorder={next =>
            reorder(entries.map(entry => (entry === group ? [owner, ...next] : entry)))
          }
          renderItem={(info, { index, handle }) => (
            <Row
              info={info}
              number={index + 1}
              handle={handle}
              isFirst={false}
              isLast={index === members.length - 1}
            />
          )}
        />
      </View>
    )
  }

  return (
    <Page
      scrollRef={scrollRef}
      footer={<SaveBar isModified={isModified} onSave={save} />}
      style={styles.page}
    >
      <View style={styles.head}>
        <Headline3 role="heading" color={gray90}>
          {t('ORGANIZE_ITEM_SCREEN_TITLE')}
        </Headline3>
        <Paragraph2 color={gray70}>{t('ORGANIZE_ITEM_SCREEN_DESCRIPTION', { date })}</Paragraph2>
      </View>
      {openId ? (
        entries.map((entry, index) => {
          const { id } = leaderOf(entry)
          return isGroup(entry) && id === openId ? (
            <View key={id}>{renderOpen(entry)}</View>
          ) : (
            <View key={id} style={styles.dimmed}>
              {renderClosed(entry, index)}
            </View>
          )
        })
      ) : (
        <SortableList
          items={entries}
          keyOf={entry => leaderOf(entry).id}
          titleOf={entry => leaderOf(entry).title}
          scrollRef={scrollRef}
          onReorder={reorder}
          renderItem={(entry, { index, handle }) => renderClosed(entry, index, handle)}
        />
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: 8 },
  head: { gap: 4, marginBottom: 20, paddingHorizontal: 12 },
  block: { paddingBottom: 10 },
  dimmed: { opacity: 0.4 },
  arrow: { paddingVertical: 16, paddingHorizontal: 11 },
  open: { transform: [{ rotate: '90deg' }] },
})
