import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { dayNumber } from '#/domain/dates'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { hasOpenItem } from '#/domain/home-table/home-table-view'
import { useLowWindow } from '#/features/home/use-low-window'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { isWhole } from '#/store/week/sync-state'
import { gray90, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Empty } from '#/ui/screen/loaded'
import { Skeleton } from '#/ui/skeleton'
import { Headline4, Paragraph2 } from '#/ui/typography'

const LoadingRows = () => (
  <View aria-busy style={styles.loading}>
    {['first', 'second', 'third', 'fourth', 'fifth'].map(row => (
      <View key={row} style={styles.loadingRow}>
        <Skeleton width={48} height={18} style={styles.loadingOccasion} />
        <Skeleton width={152} height={18} />
      </View>
    ))}
  </View>
)

interface EmptyPanelProps {
  isLoading: boolean
  variant: HomeTableItemVariant
}

/** Shown instead of the rows while the table is loading or empty. */
export function EmptyPanel({ isLoading, variant }: EmptyPanelProps) {
  const nickname = useAppSelector(({ user }) => user.profile?.nickname ?? '')
  const hasChosenRoutines = useAppSelector(
    ({ user }) => user.profile?.interactionFlag.habitShoppingOnboardingComplete === true,
  )
  const isBeforeStart = useAppSelector(
    ({ home, user }) =>
      dayNumber(home.selectedDate) < dayNumber(user.profile?.startedAt ?? home.currentDate),
  )
  const isAllDone = useAppSelector(state => {
    const { home, routine, todo } = state
    const hasAny =
      variant === HomeTableItemVariant.Todo
        ? // To-dos from another device may not have loaded yet.
          todo.todos.length > 0 && isWhole(state, home)
        : routine.routines.some(
            ({ finishDate, vacationStartDate }) => !finishDate && !vacationStartDate,
          )
    return hasAny && !hasOpenItem(home.homeTableData, variant, home.selectedDate)
  })
  const isLow = useLowWindow()
  if (isLoading) return <LoadingRows />
  if (!hasChosenRoutines) return null
  if (isBeforeStart) return <Empty text={t('PEER_HOME_SCREEN_EMPTY_DAY')} />

  return (
    <View style={[styles.message, isLow && styles.lowMessage]}>
      <Image
        source={resourceRef.current.pelkoBasicIcon}
        contentFit="contain"
        style={styles.mascot}
      />
      <Headline4 color={gray90} textAlign="center">
        {isAllDone
          ? t('HOME_TABLE_PANEL_NOT_EMPTY_TABLE_VIEW_MESSAGE_TITLE')
          : t('HOME_TABLE_PANEL_EMPTY_TABLE_VIEW_MESSAGE_TITLE', { nickname })}
      </Headline4>
      <Paragraph2 color={gray90} textAlign="center" style={styles.text}>
        {isAllDone
          ? t('HOME_TABLE_PANEL_NOT_EMPTY_TABLE_VIEW_MESSAGE_CONTENT')
          : t('HOME_TABLE_PANEL_EMPTY_TABLE_VIEW_MESSAGE_CONTENT')}
      </Paragraph2>
    </View>
  )
}

const styles = StyleSheet.create({
  // Swipes begin on the list instead, as with `Loading`.
  loading: { marginHorizontal: 24, pointerEvents: 'none' },
  loadingRow: { flexDirection: 'row', marginVertical: 1, padding: 15, backgroundColor: white },
  loadingOccasion: { marginHorizontal: 19 },
  message: { alignItems: 'center', paddingTop: 98.5, paddingHorizontal: 24 },
  /** Leaves room for the add button below. */
  lowMessage: { paddingTop: 24 },
  mascot: { width: 76, height: 76, marginBottom: 28 },
  text: { marginTop: 8 },
})
