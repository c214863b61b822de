import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'
import type { AnimatedRef } from 'react-native-reanimated'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { getPlannedSeconds, sumPlannedSeconds } from '#/domain/routines/group-run'
import { timerInfoAtom } from '#/features/routine-groups/draft'
import { formatTimerDuration } from '#/features/routine-groups/durations'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RoutineGroupHabitFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { gray5, gray30, gray40, gray60, gray70, gray90 } from '#/ui/colors'
import { RowLabel } from '#/ui/form/form-components'
import { PlusIcon } from '#/ui/icons'
import { RoundMinusFillIcon } from '#/ui/icons/later'
import { LoadingFailed } from '#/ui/screen/loaded'
import { Skeleton } from '#/ui/skeleton'
import { SortableList } from '#/ui/sortable/sortable-list'
import { Touchable } from '#/ui/touchable'
import { Paragraph2, Paragraph3 } from '#/ui/typography'
import type { GroupForm } from './use-group-form'

export const MemberFrame = ({ total, children }: { total?: string; children: ReactNode }) => (
  <View style={styles.block}>
    <View style={styles.heading}>
      <RowLabel>{t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_HABIT_ADD_LABEL')}</RowLabel>
      {!!total && (
        <Paragraph2 fontWeight="600" color={gray70}>
          {total}
        </Paragraph2>
      )}
    </View>
    {children}
  </View>
)

export const AddButton = ({ isFirst, onPress }: { isFirst: boolean; onPress(): void }) => (
  <Touchable onPress={onPress} style={[styles.add, isFirst && styles.addFirst]}>
    <PlusIcon width={18} height={18} fillColor={gray60} />
    <Paragraph2 color={gray60} textAlign="center">
      {t(
        isFirst
          ? 'ROUTINE_GROUP_FORM_SCREEN_ROUTINE_HABIT_ADD_CONTENT_LABEL'
          : 'ROUTINE_GROUP_FORM_SCREEN_ROUTINE_HABIT_KEEP_ADD_HABIT_LABEL',
      )}
    </Paragraph2>
  </Touchable>
)

interface MemberRowProps {
  item: OrganizeItemInfo
  place: number
  /** Undefined while the timer is off. */
  time?: string
  handle: ReactNode
  onRemove(): void
}

const edit = (item: OrganizeItemInfo) =>
  navigateTo(RouteName.AddNewRoutineBottomModal, {
    mode: RoutineGroupHabitFormMode.Update,
    isTimerEnabled: true,
    item,
  })

const MemberRow = ({ item, place, time, handle, onRemove }: MemberRowProps) => (
  <View style={styles.row}>
    <Paragraph2 color={gray60} style={styles.place}>
      {place}
    </Paragraph2>
    <View style={styles.box}>
      <Touchable
        aria-label={time ? `${item.title}, ${time}` : item.title}
        disabled={!time}
        onPress={() => edit(item)}
        style={styles.member}
      >
        <Paragraph2 color={gray90} numberOfLines={2} style={styles.title}>
          {`${item.title} `}
        </Paragraph2>
        {!!time && <Paragraph3 color={gray60}>{time}</Paragraph3>}
      </Touchable>
      <Touchable
        aria-label={t('ROUTINE_GROUP_FORM_REMOVE_HABIT_LABEL', { title: item.title })}
        onPress={onRemove}
        style={styles.remove}
      >
        <RoundMinusFillIcon width={20} height={20} fillColor={gray40} />
      </Touchable>
    </View>
    {handle}
  </View>
)

interface MemberBlockProps {
  form: GroupForm
  scrollRef: AnimatedRef<ScrollView>
  onAdd(): void
}

export function MemberBlock({ form, scrollRef, onAdd }: MemberBlockProps) {
  const { members, order, values } = form
  const timerInfo = useAtomValue(timerInfoAtom)
  const describe = (seconds: number) =>
    values.isTimerEnabled ? formatTimerDuration(seconds, `0${t('COMMON_MINUTES')}`) : undefined
  const isEmpty = members.length === 0

  return (
    <MemberFrame total={describe(sumPlannedSeconds(timerInfo, members))}>
      {!isEmpty && (
        <SortableList
          items={members}
          keyOf={({ id }) => id}
          titleOf={({ title }) => title}
          onReorder={form.setMembers}
          dragFrom="handle"
          scrollRef={scrollRef}
          gap={8}
          renderItem={(item, { index, handle }) => (
            <MemberRow
              item={item}
              place={index + 1}
              time={describe(getPlannedSeconds(timerInfo, item.id))}
              handle={handle}
              onRemove={() => form.removeMember(item)}
            />
          )}
        />
      )}
      {order.hasFailed ? (
        <LoadingFailed onRetry={order.refresh} />
      ) : isEmpty && order.isVisibleIndicator ? (
        <View style={styles.placeholder}>
          {[160, 120, 200].map(width => (
            <Skeleton key={width} width={width} />
          ))}
        </View>
      ) : (
        <AddButton isFirst={isEmpty} onPress={onAdd} />
      )}
    </MemberFrame>
  )
}

const EMPTY_HEIGHT = 96

const styles = StyleSheet.create({
  block: { gap: 8, padding: 16 },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 4,
  },
  row: { flexDirection: 'row', alignItems: 'center', marginRight: -8 },
  place: { minWidth: 20 },
  box: { flex: 1, flexDirection: 'row', borderRadius: 8, backgroundColor: gray5 },
  member: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingLeft: 12,
  },
  /** In a browser, `minWidth` lets a long word shrink to make room for the time. */
  title: { flex: 1, minWidth: 0 },
  remove: { justifyContent: 'center', paddingHorizontal: 12 },
  add: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 8,
    borderColor: gray30,
  },
  addFirst: { minHeight: EMPTY_HEIGHT, flexDirection: 'column' },
  placeholder: { height: EMPTY_HEIGHT, justifyContent: 'space-evenly' },
})
