import { type RefObject, useEffect } from 'react'
import type { View } from 'react-native'
import { useAppDispatch } from '#/store/hooks'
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
  useEffect(() => {
    Promise.all([measure(recordCell.current), measure(titleCell.current)]).then(
      ([record, title]) => {
        if (record) dispatch(routineSuccessMeasuresPushed({ index, measures: record }))
        if (index !== 0) return
        dispatch(routineSuccessTutorialMeasuresUpdated(record))
        dispatch(routineEditTutorialMeasuresUpdated(title))
      },
    )
  }, [dispatch, index, titleCell, recordCell])
  return null
}
