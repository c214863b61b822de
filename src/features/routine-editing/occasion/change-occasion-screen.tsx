/*
 * Connects the occasion editor to the routine form in the store: each new text is dispatched and
 * comes back as the input's value. Editing also marks the field as changed, so the final text
 * joins the recent entries when the screen closes.
 */
import { useRecentChoices } from '#/features/routine-editing/recent-choices'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { occasionUpdated } from '#/store/slices/routine-form'
import { Page } from '#/ui/screen/page'
import { OccasionChangeView } from './occasion-change-view'

/**
 * The entries are stored under this key, so changing it would hide those already kept.
 */
const RECENT_OCCASION_KEY = 'RECENT_OCCASION_KEY'

/** Each edit changes the form immediately, so this screen has no save button. */
export default function ChangeOccasionScreen() {
  const dispatch = useAppDispatch()
  const occasion = useAppSelector(({ routineForm }) => routineForm.occasion)
  const { recent, markChanged } = useRecentChoices(RECENT_OCCASION_KEY, occasion)

  return (
    <Page>
      <OccasionChangeView
        occasion={occasion}
        onChangeOccasion={text => {
          markChanged()
          dispatch(occasionUpdated(text))
        }}
        recentOccasions={recent}
      />
    </Page>
  )
}
