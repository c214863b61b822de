import { useAtomValue } from 'jotai'
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { RecommendRoutineVariant } from '#/assets/constants'
import { getRecommendRoutines, type RecommendRoutineItem } from '#/assets/suggestions/themed'
import { parseRoutineTime } from '#/domain/enums'
import { defaultRoutineTemplate } from '#/domain/routines/routine-record-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { CategoryChip } from '#/features/discover/category-chip'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray50 } from '#/ui/colors'
import { Paragraph3 } from '#/ui/typography'
import { OnboardingRoutineList } from './onboarding-routine-list'

function openInForm(userUid: string, suggestion: RecommendRoutineItem): void {
  const { title, category, occasion, emoji, time, alarmTime } = suggestion
  trackEvent({
    eventName: EventNames.press_routine_in_recommend_by_category,
    data: { title, category },
  })
  navigateTo(RouteName.RoutineForm, {
    routedRoutineVariant: RoutineVariant.Basic,
    routedRoutineFormMode: RoutineFormMode.RecommendRoutine,
    routineRecordTemplate: defaultRoutineTemplate.copyWith({
      userUid,
      title,
      occasion,
      alarmTime,
      icon: emoji,
      category: [category],
      time: [parseRoutineTime(time)],
    }),
  })
}

/** Lists single habits by category. A press opens the form with that habit. */
export function RoutineListByCategory() {
  const { CATEGORIES, ROUTINES_LIST } = getRecommendRoutines(useAtomValue(languageAtom))
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const [chosen, setChosen] = useState(RecommendRoutineVariant.health)
  const list = useRef<ScrollView>(null)

  const choose = (key: RecommendRoutineVariant) => {
    list.current?.scrollTo({ y: 0, animated: true })
    setChosen(key)
  }

  return (
    <>
      <View style={styles.chips}>
        {CATEGORIES.map(({ key, title, color }) => (
          <CategoryChip
            key={key}
            label={title}
            color={color}
            isChosen={key === chosen}
            onPress={() => choose(key)}
          />
        ))}
      </View>
      <ScrollView ref={list} contentContainerStyle={styles.list}>
        <Paragraph3 color={gray50} textAlign="center">
          {t('ROUTINE_LIST_BY_CATEGORY_DESCRIPTION')}
        </Paragraph3>
        <OnboardingRoutineList
          key={chosen}
          routines={ROUTINES_LIST[chosen]}
          onPressRoutineItem={suggestion => userUid && openInForm(userUid, suggestion)}
        />
      </ScrollView>
    </>
  )
}

const styles = StyleSheet.create({
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 14,
    paddingHorizontal: 20,
  },
  list: { paddingTop: 4, paddingBottom: 32 },
})
