/*
 * Renders nothing. While the screen has focus and the tutorial flag is on, it measures a row's
 * record and title cells at once and then on a timer, and writes the results to the onboarding
 * slice. Each round compares the fresh measures with the stored ones and dispatches just the
 * differences, so a row that stays put causes no store updates.
 */
import { useIsFocused } from '@react-navigation/native'
import equal from 'fast-deep-equal'
import { type RefObject, useEffect } from 'react'
import type { View } from 'react-native'
import { useAppSelector, useAppStore } from '#/store/hooks'
import {
  routineEditTutorialMeasuresUpdated,
  routineSuccessMeasuresPushed,
  routineSuccessTutorialMeasuresUpdated,
} from '#/store/slices/onboarding'
import { measure } from './measure'

/** Measures repeatedly, because late banners and cards move the rows without a layout event. */
const SPAN_BETWEEN_MEASURES = 100

interface TutorialPlacesProps {
  index: number
  titleCell: RefObject<View | null>
  recordCell: RefObject<View | null>
}

/** Reports the position of a row's cells while a tutorial draws over the table. */
export function TutorialPlaces({ index, titleCell, recordCell }: TutorialPlacesProps) {
  const { dispatch, getState } = useAppStore()
  const isFocused = useIsFocused()
  const isTutorialRunning = useAppSelector(
    ({ onboarding }) => onboarding.isHowToUseTutorialAvailable,
  )
  useEffect(() => {
    if (!isFocused || !isTutorialRunning) return
    async function report(): Promise<void> {
      const [record, title] = await Promise.all([
        measure(recordCell.current),
        measure(titleCell.current),
      ])
      // If either cell yields no measures, this round ends and the next tick tries again.
      if (!record || !title) return
      // Read after the await, so the comparison uses the store as it is once measuring is done.
      const known = getState().onboarding
      if (!equal(record, known.routineSuccessMeasures[index]))
        dispatch(routineSuccessMeasuresPushed({ index, measures: record }))
      // These two slots hold a single value, so only the first row may fill them; otherwise the
      // rows would overwrite one another.
      if (index !== 0) return
      if (!equal(record, known.routineSuccessTutorialMeasures))
        dispatch(routineSuccessTutorialMeasuresUpdated(record))
      if (!equal(title, known.routineEditTutorialMeasures))
        dispatch(routineEditTutorialMeasuresUpdated(title))
    }
    void report()
    const timer = setInterval(report, SPAN_BETWEEN_MEASURES)
    return () => clearInterval(timer)
  }, [dispatch, getState, index, titleCell, recordCell, isFocused, isTutorialRunning])
  return null
}
