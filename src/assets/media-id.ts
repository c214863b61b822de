// Written by `npm run art` from the manifest in art/.
import bookTrackPreviewImage2 from './resources/images/id/book-track-preview-image-2.png'
import conditionCheckPreviewImage from './resources/images/id/condition_check_preview.png'

/** Pictures and videos made for one interface language. */
export const idImages = { bookTrackPreviewImage2, conditionCheckPreviewImage } as const
