// Written by `npm run art` from the manifest in art/.
import bookTrackPreviewImage2 from './resources/images/fr/book-track-preview-image-2.png'
import conditionCheckPreviewImage from './resources/images/fr/condition_check_preview.png'

/** Pictures and videos made for one interface language. */
export const frImages = { bookTrackPreviewImage2, conditionCheckPreviewImage } as const
