/*
 * Leads from a catalogue entry to the routine form, directly or through a preview page. Preview
 * pages receive the translated settings as route parameters and hand them to useAddTracker
 * themselves, so both paths end in the same prefilled form.
 */
import { defaultRoutineTemplate } from '#/domain/routines/routine-record-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { translate } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { type RouteParams, RoutineFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import type { TrackRoutineDefinition } from './catalogue'

type TrackerSettings = RouteParams[RouteName.BookTrackPreview]

/**
 * The store is read at the moment of the call, not subscribed to, so the user id is current and
 * the caller does not render again when the store changes. Without a profile the id is undefined.
 */
export function useAddTracker() {
  const store = useAppStore()
  return (variant: RoutineVariant, settings: Partial<TrackerSettings>) =>
    navigateTo(RouteName.RoutineForm, {
      routedRoutineVariant: variant,
      routedRoutineFormMode: RoutineFormMode.RecommendRoutine,
      routineRecordTemplate: defaultRoutineTemplate.copyWith({
        userUid: store.getState().user.profile?.userUid,
        ...settings,
      }),
    })
}

/** Opens a tracker's form, or first a page that explains the tracker. */
export function useOpenTracker() {
  const addTracker = useAddTracker()
  return ({ variant, icon, time, ...names }: TrackRoutineDefinition) => {
    const title = translate(names.title)
    const settings = { title, icon, time, category: names.category.map(name => translate(name)) }
    // Step count has no case, so it goes straight to the form with its translated title and
    // category. The mood preview takes just title and icon.
    switch (variant) {
      case RoutineVariant.Emotion:
        return navigateTo(RouteName.ConditionCheckPreView, { title, icon })
      case RoutineVariant.Book:
        return navigateTo(RouteName.BookTrackPreview, settings)
      case RoutineVariant.Vocabulary:
        return navigateTo(RouteName.VocaTrackPreview, settings)
      case RoutineVariant.TimeStamp:
        return navigateTo(RouteName.TimeStampTrackPreview, settings)
      default:
        return addTracker(variant, settings)
    }
  }
}
