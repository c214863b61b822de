/*
 * Explains the book tracker with three texts and, on adding, opens the routine form for it. The
 * route's parameters are passed on unchanged as the new routine's settings, so whoever navigates
 * here decides its title and icon.
 */
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAddTracker } from './open-tracker'
import { PicturedPreview } from './pictured-preview'

export default function BookTrackPreviewScreen({ route }: ScreenProps<RouteName.BookTrackPreview>) {
  const addTracker = useAddTracker()
  return (
    <PicturedPreview
      texts={{
        counting: t('BOOK_TRACK_PREVIEW_SCREEN_LABEL_1'),
        graph: t('BOOK_TRACK_PREVIEW_SCREEN_LABEL_3'),
        memo: t('BOOK_TRACK_PREVIEW_SCREEN_LABEL_2'),
      }}
      onAdd={() => addTracker(RoutineVariant.Book, route.params)}
    />
  )
}
