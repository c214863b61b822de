// Written by `npm run art` from the manifest in art/.

import { commonImages } from './images'
import { enImages, enVideos } from './media-en'
import { frImages } from './media-fr'
import { idImages } from './media-id'
import { jaImages, jaVideos } from './media-ja'
import { koImages, koVideos } from './media-ko'
import bookTrackPreviewImage1_en_dark from './resources/localized/en-dark/book-track-preview-image-1.png'
import bookTrackPreviewImage2_en_dark from './resources/localized/en-dark/book-track-preview-image-2.png'
import bookTrackPreviewImage3_en_dark from './resources/localized/en-dark/book-track-preview-image-3.png'
import conditionCheckPreviewImage_en_dark from './resources/localized/en-dark/condition_check_preview.png'
import editModalImage_en_dark from './resources/localized/en-dark/edit-modal-image.png'
import recurrenceTimesGuideImage_en_dark from './resources/localized/en-dark/recurrence_times_guide_image.png'
import routineOnboardingContent_en_dark from './resources/localized/en-dark/routine-onboarding-content.png'
import routineOnboardingVideoEN_en_dark from './resources/localized/en-dark/routine-onboarding-en.mp4'
import routineTimerOnboardingContent_en_dark from './resources/localized/en-dark/routine-timer-onboarding-content.png'
import routineTimerOnboardingVideoEN_en_dark from './resources/localized/en-dark/routine-timer-onboarding-en.mp4'
import timeStampTrackPreviewWeekView_en_dark from './resources/localized/en-dark/time-stamp-track-preview-week-view-2x.png'
import toggleImage_en_dark from './resources/localized/en-dark/toggle-image.png'
import bookTrackPreviewImage1_fr_dark from './resources/localized/fr-dark/book-track-preview-image-1.png'
import bookTrackPreviewImage2_fr_dark from './resources/localized/fr-dark/book-track-preview-image-2.png'
import bookTrackPreviewImage3_fr_dark from './resources/localized/fr-dark/book-track-preview-image-3.png'
import conditionCheckPreviewImage_fr_dark from './resources/localized/fr-dark/condition_check_preview.png'
import editModalImage_fr_dark from './resources/localized/fr-dark/edit-modal-image.png'
import recurrenceTimesGuideImage_fr_dark from './resources/localized/fr-dark/recurrence_times_guide_image.png'
import timeStampTrackPreviewWeekView_fr_dark from './resources/localized/fr-dark/time-stamp-track-preview-week-view-2x.png'
import toggleImage_fr_dark from './resources/localized/fr-dark/toggle-image.png'
import bookTrackPreviewImage1_fr_light from './resources/localized/fr-light/book-track-preview-image-1.png'
import bookTrackPreviewImage3_fr_light from './resources/localized/fr-light/book-track-preview-image-3.png'
import editModalImage_fr_light from './resources/localized/fr-light/edit-modal-image.png'
import recurrenceTimesGuideImage_fr_light from './resources/localized/fr-light/recurrence_times_guide_image.png'
import timeStampTrackPreviewWeekView_fr_light from './resources/localized/fr-light/time-stamp-track-preview-week-view-2x.png'
import toggleImage_fr_light from './resources/localized/fr-light/toggle-image.png'
import bookTrackPreviewImage1_id_dark from './resources/localized/id-dark/book-track-preview-image-1.png'
import bookTrackPreviewImage2_id_dark from './resources/localized/id-dark/book-track-preview-image-2.png'
import bookTrackPreviewImage3_id_dark from './resources/localized/id-dark/book-track-preview-image-3.png'
import conditionCheckPreviewImage_id_dark from './resources/localized/id-dark/condition_check_preview.png'
import editModalImage_id_dark from './resources/localized/id-dark/edit-modal-image.png'
import recurrenceTimesGuideImage_id_dark from './resources/localized/id-dark/recurrence_times_guide_image.png'
import timeStampTrackPreviewWeekView_id_dark from './resources/localized/id-dark/time-stamp-track-preview-week-view-2x.png'
import toggleImage_id_dark from './resources/localized/id-dark/toggle-image.png'
import bookTrackPreviewImage1_id_light from './resources/localized/id-light/book-track-preview-image-1.png'
import bookTrackPreviewImage3_id_light from './resources/localized/id-light/book-track-preview-image-3.png'
import editModalImage_id_light from './resources/localized/id-light/edit-modal-image.png'
import recurrenceTimesGuideImage_id_light from './resources/localized/id-light/recurrence_times_guide_image.png'
import timeStampTrackPreviewWeekView_id_light from './resources/localized/id-light/time-stamp-track-preview-week-view-2x.png'
import toggleImage_id_light from './resources/localized/id-light/toggle-image.png'
import bookTrackPreviewImage1_ja_dark from './resources/localized/ja-dark/book-track-preview-image-1.png'
import bookTrackPreviewImage2_ja_dark from './resources/localized/ja-dark/book-track-preview-image-2.png'
import bookTrackPreviewImage3_ja_dark from './resources/localized/ja-dark/book-track-preview-image-3.png'
import conditionCheckPreviewImage_ja_dark from './resources/localized/ja-dark/condition_check_preview.png'
import editModalImage_ja_dark from './resources/localized/ja-dark/edit-modal-image.png'
import recurrenceTimesGuideImage_ja_dark from './resources/localized/ja-dark/recurrence_times_guide_image.png'
import routineOnboardingContent_ja_dark from './resources/localized/ja-dark/routine-onboarding-content.png'
import routineOnboardingVideoJA_ja_dark from './resources/localized/ja-dark/routine-onboarding-ja.mp4'
import routineTimerOnboardingContent_ja_dark from './resources/localized/ja-dark/routine-timer-onboarding-content.png'
import routineTimerOnboardingVideoJA_ja_dark from './resources/localized/ja-dark/routine-timer-onboarding-ja.mp4'
import timeStampTrackPreviewWeekView_ja_dark from './resources/localized/ja-dark/time-stamp-track-preview-week-view-2x.png'
import toggleImage_ja_dark from './resources/localized/ja-dark/toggle-image.png'
import bookTrackPreviewImage1_ja_light from './resources/localized/ja-light/book-track-preview-image-1.png'
import bookTrackPreviewImage3_ja_light from './resources/localized/ja-light/book-track-preview-image-3.png'
import editModalImage_ja_light from './resources/localized/ja-light/edit-modal-image.png'
import recurrenceTimesGuideImage_ja_light from './resources/localized/ja-light/recurrence_times_guide_image.png'
import timeStampTrackPreviewWeekView_ja_light from './resources/localized/ja-light/time-stamp-track-preview-week-view-2x.png'
import toggleImage_ja_light from './resources/localized/ja-light/toggle-image.png'
import bookTrackPreviewImage1_ko_dark from './resources/localized/ko-dark/book-track-preview-image-1.png'
import bookTrackPreviewImage2_ko_dark from './resources/localized/ko-dark/book-track-preview-image-2.png'
import bookTrackPreviewImage3_ko_dark from './resources/localized/ko-dark/book-track-preview-image-3.png'
import conditionCheckPreviewImage_ko_dark from './resources/localized/ko-dark/condition_check_preview.png'
import editModalImage_ko_dark from './resources/localized/ko-dark/edit-modal-image.png'
import recurrenceTimesGuideImage_ko_dark from './resources/localized/ko-dark/recurrence_times_guide_image.png'
import routineOnboardingContent_ko_dark from './resources/localized/ko-dark/routine-onboarding-content.png'
import routineOnboardingVideoKO_ko_dark from './resources/localized/ko-dark/routine-onboarding-ko.mp4'
import routineTimerOnboardingContent_ko_dark from './resources/localized/ko-dark/routine-timer-onboarding-content.png'
import routineTimerOnboardingVideoKO_ko_dark from './resources/localized/ko-dark/routine-timer-onboarding-ko.mp4'
import timeStampTrackPreviewWeekView_ko_dark from './resources/localized/ko-dark/time-stamp-track-preview-week-view-2x.png'
import toggleImage_ko_dark from './resources/localized/ko-dark/toggle-image.png'
import bookTrackPreviewImage1_ko_light from './resources/localized/ko-light/book-track-preview-image-1.png'
import bookTrackPreviewImage3_ko_light from './resources/localized/ko-light/book-track-preview-image-3.png'
import editModalImage_ko_light from './resources/localized/ko-light/edit-modal-image.png'
import recurrenceTimesGuideImage_ko_light from './resources/localized/ko-light/recurrence_times_guide_image.png'
import timeStampTrackPreviewWeekView_ko_light from './resources/localized/ko-light/time-stamp-track-preview-week-view-2x.png'
import toggleImage_ko_light from './resources/localized/ko-light/toggle-image.png'

/** Pictures of the app in other languages and themes. */
export const localized = new Map<number, Partial<Record<string, number>>>([
  [koImages.routineOnboardingContent, { 'ko-dark': routineOnboardingContent_ko_dark }],
  [koImages.routineTimerOnboardingContent, { 'ko-dark': routineTimerOnboardingContent_ko_dark }],
  [koVideos.routineOnboardingVideoKO, { 'ko-dark': routineOnboardingVideoKO_ko_dark }],
  [koVideos.routineTimerOnboardingVideoKO, { 'ko-dark': routineTimerOnboardingVideoKO_ko_dark }],
  [jaImages.routineOnboardingContent, { 'ja-dark': routineOnboardingContent_ja_dark }],
  [jaImages.routineTimerOnboardingContent, { 'ja-dark': routineTimerOnboardingContent_ja_dark }],
  [koVideos.routineOnboardingVideoJA, { 'ja-dark': routineOnboardingVideoJA_ja_dark }],
  [jaVideos.routineTimerOnboardingVideoJA, { 'ja-dark': routineTimerOnboardingVideoJA_ja_dark }],
  [enImages.routineOnboardingContent, { 'en-dark': routineOnboardingContent_en_dark }],
  [enImages.routineTimerOnboardingContent, { 'en-dark': routineTimerOnboardingContent_en_dark }],
  [koVideos.routineOnboardingVideoEN, { 'en-dark': routineOnboardingVideoEN_en_dark }],
  [enVideos.routineTimerOnboardingVideoEN, { 'en-dark': routineTimerOnboardingVideoEN_en_dark }],
  [koImages.bookTrackPreviewImage2, { 'ko-dark': bookTrackPreviewImage2_ko_dark }],
  [koImages.conditionCheckPreviewImage, { 'ko-dark': conditionCheckPreviewImage_ko_dark }],
  [jaImages.bookTrackPreviewImage2, { 'ja-dark': bookTrackPreviewImage2_ja_dark }],
  [jaImages.conditionCheckPreviewImage, { 'ja-dark': conditionCheckPreviewImage_ja_dark }],
  [enImages.bookTrackPreviewImage2, { 'en-dark': bookTrackPreviewImage2_en_dark }],
  [enImages.conditionCheckPreviewImage, { 'en-dark': conditionCheckPreviewImage_en_dark }],
  [frImages.bookTrackPreviewImage2, { 'fr-dark': bookTrackPreviewImage2_fr_dark }],
  [frImages.conditionCheckPreviewImage, { 'fr-dark': conditionCheckPreviewImage_fr_dark }],
  [idImages.bookTrackPreviewImage2, { 'id-dark': bookTrackPreviewImage2_id_dark }],
  [idImages.conditionCheckPreviewImage, { 'id-dark': conditionCheckPreviewImage_id_dark }],
  [
    commonImages.editModalImage,
    {
      'ko-light': editModalImage_ko_light,
      'ko-dark': editModalImage_ko_dark,
      'ja-light': editModalImage_ja_light,
      'ja-dark': editModalImage_ja_dark,
      'en-dark': editModalImage_en_dark,
      'fr-light': editModalImage_fr_light,
      'fr-dark': editModalImage_fr_dark,
      'id-light': editModalImage_id_light,
      'id-dark': editModalImage_id_dark,
    },
  ],
  [
    commonImages.recurrenceTimesGuideImage,
    {
      'ko-light': recurrenceTimesGuideImage_ko_light,
      'ko-dark': recurrenceTimesGuideImage_ko_dark,
      'ja-light': recurrenceTimesGuideImage_ja_light,
      'ja-dark': recurrenceTimesGuideImage_ja_dark,
      'en-dark': recurrenceTimesGuideImage_en_dark,
      'fr-light': recurrenceTimesGuideImage_fr_light,
      'fr-dark': recurrenceTimesGuideImage_fr_dark,
      'id-light': recurrenceTimesGuideImage_id_light,
      'id-dark': recurrenceTimesGuideImage_id_dark,
    },
  ],
  [
    commonImages.toggleImage,
    {
      'ko-light': toggleImage_ko_light,
      'ko-dark': toggleImage_ko_dark,
      'ja-light': toggleImage_ja_light,
      'ja-dark': toggleImage_ja_dark,
      'en-dark': toggleImage_en_dark,
      'fr-light': toggleImage_fr_light,
      'fr-dark': toggleImage_fr_dark,
      'id-light': toggleImage_id_light,
      'id-dark': toggleImage_id_dark,
    },
  ],
  [
    commonImages.bookTrackPreviewImage1,
    {
      'ko-light': bookTrackPreviewImage1_ko_light,
      'ko-dark': bookTrackPreviewImage1_ko_dark,
      'ja-light': bookTrackPreviewImage1_ja_light,
      'ja-dark': bookTrackPreviewImage1_ja_dark,
      'en-dark': bookTrackPreviewImage1_en_dark,
      'fr-light': bookTrackPreviewImage1_fr_light,
      'fr-dark': bookTrackPreviewImage1_fr_dark,
      'id-light': bookTrackPreviewImage1_id_light,
      'id-dark': bookTrackPreviewImage1_id_dark,
    },
  ],
  [
    commonImages.bookTrackPreviewImage3,
    {
      'ko-light': bookTrackPreviewImage3_ko_light,
      'ko-dark': bookTrackPreviewImage3_ko_dark,
      'ja-light': bookTrackPreviewImage3_ja_light,
      'ja-dark': bookTrackPreviewImage3_ja_dark,
      'en-dark': bookTrackPreviewImage3_en_dark,
      'fr-light': bookTrackPreviewImage3_fr_light,
      'fr-dark': bookTrackPreviewImage3_fr_dark,
      'id-light': bookTrackPreviewImage3_id_light,
      'id-dark': bookTrackPreviewImage3_id_dark,
    },
  ],
  [
    commonImages.timeStampTrackPreviewWeekView,
    {
      'ko-light': timeStampTrackPreviewWeekView_ko_light,
      'ko-dark': timeStampTrackPreviewWeekView_ko_dark,
      'ja-light': timeStampTrackPreviewWeekView_ja_light,
      'ja-dark': timeStampTrackPreviewWeekView_ja_dark,
      'en-dark': timeStampTrackPreviewWeekView_en_dark,
      'fr-light': timeStampTrackPreviewWeekView_fr_light,
      'fr-dark': timeStampTrackPreviewWeekView_fr_dark,
      'id-light': timeStampTrackPreviewWeekView_id_light,
      'id-dark': timeStampTrackPreviewWeekView_id_dark,
    },
  ],
])
