import { StyleSheet, View } from 'react-native'
import { dayNumber } from '#/domain/dates'
import { HomeTabValue } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import { type TranslationKey, t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray10, gray50, oliveGreen90 } from '#/ui/colors'
import { CustomText, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

const titles: Record<HomeTabValue, TranslationKey> = {
  [HomeTabValue.routine]: 'COMMON_ROUTINE',
  [HomeTabValue.todo]: 'COMMON_TODO',
}
export const homeTabs = [HomeTabValue.routine, HomeTabValue.todo]

const useOpenTodoCount = () =>
  useAppSelector(({ home, todo }) => {
    const day = dayNumber(home.selectedDate)
    return todo.todos.filter(
      ({ date, status }) => dayNumber(date) === day && status !== TodoStatus.success,
    ).length
  })

interface HomeTabBarProps {
  selectedTab: HomeTabValue
  onPressTab(tab: HomeTabValue): void
}

export function HomeTabBar(props: HomeTabBarProps) {
  return <TableTabBar {...props} openTodos={useOpenTodoCount()} />
}

/** The selected tab's label merges with the table below it. */
export function TableTabBar({
  selectedTab,
  onPressTab,
  openTodos = 0,
}: HomeTabBarProps & { openTodos?: number }) {
  return (
    <View role="tablist" style={styles.bar}>
      {homeTabs.map(tab => {
        const isSelected = tab === selectedTab
        const look = {
          color: isSelected ? oliveGreen90 : gray50,
          fontWeight: isSelected ? FontWeight.bold : FontWeight.medium,
          lineHeight: 1.5,
        }
        return (
          <Touchable
            key={tab}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onPressTab(tab)}
            style={[styles.tab, !isSelected && styles.unselected]}
          >
            <CustomText fontSize={16} {...look}>
              {t(titles[tab])}
            </CustomText>
            {tab === HomeTabValue.todo && openTodos > 0 && (
              <CustomText fontSize={14} {...look}>
                {`(${openTodos})`}
              </CustomText>
            )}
          </Touchable>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: gray5 },
  tab: {
    flex: 1,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: gray5,
  },
  unselected: { backgroundColor: gray10 },
})
