import { type Pictures, toCome } from './picture'

export const guidesPictures: Pictures = {
  step2GraphImage: toCome(274, 274),
  step2GraphImageDark: toCome(274, 274),
  routineGuideImage1: toCome(42, 66),
  routineGuideImage2: toCome(42, 66),
  routineGuideImage3: toCome(42, 66),
  recurrenceTimesGuideImage: toCome(240, 139),
  timeStampTrackPreviewWeekView: toCome(480, 274),
  bookTrackPreviewImage1: toCome(338, 279),
  bookTrackPreviewImage3: toCome(338, 547),
  inviteFriendsMainImage: toCome(375, 363),
}
