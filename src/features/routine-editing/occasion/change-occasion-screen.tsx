import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { getRecentChoices, keepRecentChoice } from '#/features/routine-editing/recent-choices'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { occasionUpdated } from '#/store/slices/routine-form'
import { Page } from '#/ui/screen/page'
import { OccasionChangeView } from './occasion-change-view'

const RECENT_OCCASION_KEY = 'RECENT_OCCASION_KEY'

/** Each edit is the waiting form's at once; there is nothing to save here. */
export default function ChangeOccasionScreen() {
  const dispatch = useAppDispatch()
  const occasion = useAppSelector(({ routineForm }) => routineForm.occasion)
  const [recentOccasions] = useState(() => getRecentChoices(RECENT_OCCASION_KEY))
  const isChanged = useRef(false)

  const keep = useEffectEvent(() => {
    if (isChanged.current) keepRecentChoice(RECENT_OCCASION_KEY, occasion)
  })
  useEffect(() => () => keep(), [])

  return (
    <Page>
      <OccasionChangeView
        occasion={occasion}
        onChangeOccasion={text => {
          isChanged.current = true
          dispatch(occasionUpdated(text))
        }}
        recentOccasions={recentOccasions}
      />
    </Page>
  )
}
