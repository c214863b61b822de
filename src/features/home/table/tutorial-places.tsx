import { type RefObject, useEffect } from 'react'
import type { View } from 'react-native'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  routineEditTutorialMeasuresUpdated,
  routineSuccessMeasuresPushed,
  routineSuccessTutorialMeasuresUpdated,
} from '#/store/slices/onboarding'
import { measure } from './measure'

interface TutorialPlacesProps {
  index: number
  titleCell: RefObject<View | null>
  recordCell: RefObject<View | null>
}

/** Tells the tutorials, which draw over the table, where a row's cells are. */
export function TutorialPlaces({ index, titleCell, recordCell }: TutorialPlacesProps) {
  const dispatch = useAppDispatch()
  const isTutorialAvailable = useAppSelector(
    ({ onboarding }) => onboarding.isHowToUseTutorialAvailable,
  )
  // biome-ignore lint/correctness/useExhaustiveDependencies: the table may have moved before a tutorial begins
  useEffect(() => {
    Promise.all([measure(recordCell.current), measure(titleCell.current)]).then(
      ([record, title]) => {
        if (record) dispatch(routineSuccessMeasuresPushed({ index, measures: record }))
        if (index !== 0) return
        dispatch(routineSuccessTutorialMeasuresUpdated(record))
        dispatch(routineEditTutorialMeasuresUpdated(title))
      },
    )
  }, [dispatch, index, titleCell, recordCell, isTutorialAvailable])
  return null
}
