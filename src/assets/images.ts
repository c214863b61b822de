// Written by `npm run art` from the manifest in art/.

import AppleIcon from './resources/images/common/apple-icon.png'
import balloonIcon from './resources/images/common/balloon-icon.png'
import bayTreeLeft from './resources/images/common/bay-tree-left.png'
import bayTreeRight from './resources/images/common/bay-tree-right.png'
import bookTrackPreviewImage1 from './resources/images/common/book-track-preview-image-1.png'
import bookTrackPreviewImage3 from './resources/images/common/book-track-preview-image-3.png'
import brownBagIcon from './resources/images/common/brown-bag-icon.png'
import celebrateBackground from './resources/images/common/celebrate-background.png'
import clappingHandsIcon from './resources/images/common/clapping-hands-icon.png'
import customDailyRetrospectHaveIcon from './resources/images/common/custom-daily-retrospect-have-icon.png'
import customDailyRetrospectHaveInactiveIcon from './resources/images/common/custom-daily-retrospect-have-inactive-icon.png'
import customMessageImage from './resources/images/common/custom-message-image.png'
import dailyRetrospect3WriteIcon from './resources/images/common/daily-retrospect-3-write-icon.png'
import dailyRetrospect3WriteInactiveIcon from './resources/images/common/daily-retrospect-3-write-inactive-icon.png'
import dailyRetrospect10WriteIcon from './resources/images/common/daily-retrospect-10-write-icon.png'
import dailyRetrospect10WriteInactiveIcon from './resources/images/common/daily-retrospect-10-write-inactive-icon.png'
import dayvantorGrayIcon from './resources/images/common/dayvantor-gray-icon.png'
import desertIslandIcon from './resources/images/common/desert-island-icon.png'
import downArrowIcon from './resources/images/common/down-arrow.png'
import editModalImage from './resources/images/common/edit-modal-image.png'
import eraserEditModalIcon from './resources/images/common/eraser-edit-modal-icon.png'
import FacebookIcon from './resources/images/common/facebook-icon.png'
import fireIcon from './resources/images/common/fire-icon.png'
import GoalImage from './resources/images/common/goal-image.png'
import GoogleIcon from './resources/images/common/google-icon.png'
import greenRibbon from './resources/images/common/green-ribbon.png'
import vornaKeyboardIcon from './resources/images/common/ic-vorna-keyboard.png'
import vornaMouseIcon from './resources/images/common/ic-vorna-mouse.png'
import information from './resources/images/common/information.png'
import introStep4Background from './resources/images/common/intro-step4-background.png'
import inviteFriends1CompleteIcon from './resources/images/common/invite-friends-1-complete-icon.png'
import inviteFriends1CompleteInactiveIcon from './resources/images/common/invite-friends-1-complete-inactive-icon.png'
import inviteFriends3CompleteIcon from './resources/images/common/invite-friends-3-complete-icon.png'
import inviteFriends3CompleteInactiveIcon from './resources/images/common/invite-friends-3-complete-inactive-icon.png'
import inviteFriends5CompleteIcon from './resources/images/common/invite-friends-5-complete-icon.png'
import inviteFriends5CompleteInactiveIcon from './resources/images/common/invite-friends-5-complete-inactive-icon.png'
import inviteFriends10CompleteIcon from './resources/images/common/invite-friends-10-complete-icon.png'
import inviteFriends10CompleteInactiveIcon from './resources/images/common/invite-friends-10-complete-inactive-icon.png'
import inviteFriendsMainImage from './resources/images/common/invite-friends-main-image.png'
import leftHeartPelko from './resources/images/common/left-heart-pelko-2x.png'
import leftLargeTwinkleImage from './resources/images/common/left-large-twinkle-image.png'
import leftTwinkleIcon from './resources/images/common/left-twinkle-icon.png'
import lineIcon from './resources/images/common/line-icon.png'
import loginDashboard from './resources/images/common/login-dashboard.png'
import logoIcon from './resources/images/common/logo.png'
import logoDarkIcon from './resources/images/common/logo-dark.png'
import longMemo3CompleteIcon from './resources/images/common/long-memo-3-complete-icon.png'
import longMemo3CompleteInactiveIcon from './resources/images/common/long-memo-3-complete-inactive-icon.png'
import longMemo20CompleteIcon from './resources/images/common/long-memo-20-complete-icon.png'
import longMemo20CompleteInactiveIcon from './resources/images/common/long-memo-20-complete-inactive-icon.png'
import longMemo50Complete from './resources/images/common/long-memo-50-complete.png'
import longMemo50CompleteInactive from './resources/images/common/long-memo-50-complete-inactive.png'
import longMemoIcon from './resources/images/common/long-memo-icon.png'
import longMemoIconDark from './resources/images/common/long-memo-icon-dark.png'
import loveLetterIcon from './resources/images/common/love-letter-icon.png'
import MailIcon from './resources/images/common/mail-icon.png'
import modalCheckImage from './resources/images/common/modal-check-image.png'
import mysteryModalSeeIcon from './resources/images/common/mystery-modal-see-icon.png'
import mysteryModalSeeInactiveIcon from './resources/images/common/mystery-modal-see-inactive-icon.png'
import partyPopperIcon from './resources/images/common/party-popper-icon.png'
import pelkoBasicIcon from './resources/images/common/pelko-basic-icon.png'
import pelkoBasicIcon2x from './resources/images/common/pelko-basic-icon-2x.png'
import pelkoBasicSmall from './resources/images/common/pelko-basic-small.png'
import pelkoCelebrateSmileIcon from './resources/images/common/pelko-celebrate-smile-icon.png'
import pelkoCelebrateSmileIcon2x from './resources/images/common/pelko-celebrate-smile-icon2x.png'
import pelkoCelebrateIcon2xNew from './resources/images/common/pelko-celebration-smile-icon2x-new.png'
import pelkoCelebrateIcon3xNew from './resources/images/common/pelko-celebration-smile-icon3x-new.png'
import pelkoCheckIcon from './resources/images/common/pelko-check-icon.png'
import pelkoCheckIcon2x from './resources/images/common/pelko-check-icon2x.png'
import pelkoCheckIcon3x from './resources/images/common/pelko-check-icon3x.png'
import pelkoCheckSmall from './resources/images/common/pelko-check-small.png'
import pelkoCheerImage from './resources/images/common/pelko-cheer-image.png'
import pelkoCheeringSmall from './resources/images/common/pelko-cheering-small.png'
import pelkoDefault from './resources/images/common/pelko-default-2x.png'
import pelkoDefaultModalIcon from './resources/images/common/pelko-default-modal-icon.png'
import pelkoDefaultModalIcon2x from './resources/images/common/pelko-default-modal-icon2x.png'
import pelkoEggIcon from './resources/images/common/pelko-egg-icon.png'
import pelkoFrontHeartImage from './resources/images/common/pelko-front-heart-image.png'
import pelkoHeartIcon from './resources/images/common/pelko-heart-icon2x.png'
import pelkoHideMouth from './resources/images/common/pelko-hide-mouth.png'
import pelkoMessage from './resources/images/common/pelko-message.png'
import pelkoProfile from './resources/images/common/pelko-profile.png'
import pelkoPromiseModalIcon from './resources/images/common/pelko-promise-modal-icon.png'
import pelkoRestModalIcon2x from './resources/images/common/pelko-rest-modal-icon2x.png'
import pelkoReviewImage from './resources/images/common/pelko-review-image-2x.png'
import pelkoSmileIcon2x from './resources/images/common/pelko-smile-icon2x.png'
import pelkoSurveyModalIcon2x from './resources/images/common/pelko-survey-modal-icon2x.png'
import pelkoTipIcon2x from './resources/images/common/pelko-tip-icon-2x.png'
import pelkoWarnModalIcon from './resources/images/common/pelko-warn-modal-icon.png'
import pelkoWarnModalIcon2x from './resources/images/common/pelko-warn-modal-icon2x.png'
import pelkoWarningIcon from './resources/images/common/pelko-warning-icon.png'
import pelkoWarningSmall2x from './resources/images/common/pelko-warning-small-2x.png'
import pushIcon from './resources/images/common/push-icon.png'
import pushImageOff from './resources/images/common/push-image-off.png'
import pushImageOffDark from './resources/images/common/push-image-off-dark.png'
import pushImageOn from './resources/images/common/push-image-on.png'
import pushImageOnDark from './resources/images/common/push-image-on-dark.png'
import questionIcon from './resources/images/common/question-icon.png'
import challenge100DaysEmoji from './resources/images/common/recommendRoutine/challenge-100-days-emoji.png'
import ghostViralThumbnail from './resources/images/common/recommendRoutine/ghost-viral-thumbnail.png'
import musicPromoDetailTop from './resources/images/common/recommendRoutine/music-promo-detail-top.png'
import musicPromoOstrelLogo from './resources/images/common/recommendRoutine/music-promo-ostrel-logo.png'
import musicPromoDetail from './resources/images/common/recommendRoutine/music-promo-quorin.jpg'
import musicPromoSinger from './resources/images/common/recommendRoutine/music-promo-singer.jpg'
import musicPromoThumbnail from './resources/images/common/recommendRoutine/music-promo-thumbnail.png'
import musicPromoVarneoLogo from './resources/images/common/recommendRoutine/music-promo-varneo-logo.png'
import plumetEmoji from './resources/images/common/recommendRoutine/plumet-emoji.png'
import recommendRoutineImageBeauty from './resources/images/common/recommendRoutine/recommend-beauty-routine.png'
import recommendRoutineImageClean from './resources/images/common/recommendRoutine/recommend-clean-routine.png'
import recommendRoutineImageDiet from './resources/images/common/recommendRoutine/recommend-diet-routine.png'
import recommendRoutineImageGavrilTennick from './resources/images/common/recommendRoutine/recommend-gavril-tennick-routine.png'
import recommendRoutineImageHygiene from './resources/images/common/recommendRoutine/recommend-hygiene-routine.png'
import recommendRoutineImageLisetMaraud from './resources/images/common/recommendRoutine/recommend-liset-maraud-routine.png'
import recommendRoutineImageMaritOlsande from './resources/images/common/recommendRoutine/recommend-marit-olsande-routine.png'
import recommendRoutineImageMindCare from './resources/images/common/recommendRoutine/recommend-mind-care-routine.png'
import recommendRoutineImageMiracleMorning from './resources/images/common/recommendRoutine/recommend-miracle-morning-routine.png'
import recommendRoutineImageNiceMorning from './resources/images/common/recommendRoutine/recommend-nice-morning-routine.png'
import recommendRoutineImagePet from './resources/images/common/recommendRoutine/recommend-pet-routine.png'
import recommendRoutineImageSelfCare from './resources/images/common/recommendRoutine/recommend-self-care-routine.png'
import recommendRoutineImageTeodorBrask from './resources/images/common/recommendRoutine/recommend-teodor-brask-routine.png'
import recommendRoutineImageTitanMorning from './resources/images/common/recommendRoutine/recommend-titan-morning-routine.png'
import recommendRoutineImageWorkOut from './resources/images/common/recommendRoutine/recommend-work-out-routine.png'
import recommendRoutineImageWork from './resources/images/common/recommendRoutine/recommend-work-routine.png'
import recruitGiftCardImage from './resources/images/common/recommendRoutine/recruit-gift-card-image.png'
import recruitHeaderImage from './resources/images/common/recommendRoutine/recruit-header-image.png'
import recruitThumbnailImage from './resources/images/common/recommendRoutine/recruit-thumbnail-image.png'
import tarselCaffeineEmoji from './resources/images/common/recommendRoutine/tarsel-caffeine-emoji.png'
import recurrenceTimesGuideImage from './resources/images/common/recurrence_times_guide_image.png'
import recurrenceByTimesOrDaysUseIcon from './resources/images/common/recurrence-by-times-or-days-use-icon.png'
import recurrenceByTimesOrDaysUseInactiveIcon from './resources/images/common/recurrence-by-times-or-days-use-inactive-icon.png'
import restBackground from './resources/images/common/rest-background2x.png'
import restBackgroundDark from './resources/images/common/rest-background2x-dark.png'
import rightLargeTwinkleImage from './resources/images/common/right-large-twinkle-image.png'
import rightTwinkleIcon from './resources/images/common/right-twinkle-icon.png'
import routine2DeleteIcon from './resources/images/common/routine-2-delete-icon.png'
import routine2DeleteInactiveIcon from './resources/images/common/routine-2-delete-inactive-icon.png'
import routine8HaveIcon from './resources/images/common/routine-8-have-icon.png'
import routine8HaveInactiveIcon from './resources/images/common/routine-8-have-inactive-icon.png'
import routine10CompleteIcon from './resources/images/common/routine-10-complete-icon.png'
import routine10CompleteInactiveIcon from './resources/images/common/routine-10-complete-inactive-icon.png'
import routine15HaveIcon from './resources/images/common/routine-15-have-icon.png'
import routine15HaveInactiveIcon from './resources/images/common/routine-15-have-inactive-icon.png'
import routine30CompleteIcon from './resources/images/common/routine-30-complete-icon.png'
import routine30CompleteInactiveIcon from './resources/images/common/routine-30-complete-inactive-icon.png'
import routine100CompleteIcon from './resources/images/common/routine-100-complete-icon.png'
import routine100CompleteInactiveIcon from './resources/images/common/routine-100-complete-inactive-icon.png'
import routine300CompleteIcon from './resources/images/common/routine-300-complete-icon.png'
import routine300CompleteInactiveIcon from './resources/images/common/routine-300-complete-inactive-icon.png'
import routine350Complete from './resources/images/common/routine-350-complete.png'
import routine350CompleteInactive from './resources/images/common/routine-350-complete-inactive.png'
import routine500Complete from './resources/images/common/routine-500-complete.png'
import routine500CompleteInactive from './resources/images/common/routine-500-complete-inactive.png'
import routine700Complete from './resources/images/common/routine-700-complete.png'
import routine700CompleteInactive from './resources/images/common/routine-700-complete-inactive.png'
import routine1000Complete from './resources/images/common/routine-1000-complete.png'
import routine1000CompleteInactive from './resources/images/common/routine-1000-complete-inactive.png'
import routineGuideImage1 from './resources/images/common/routine-guide-image-1.png'
import routineGuideImage2 from './resources/images/common/routine-guide-image-2.png'
import routineGuideImage3 from './resources/images/common/routine-guide-image-3.png'
import routineShoppingOnboardingBackground from './resources/images/common/routine-shopping-onboarding-background.png'
import routineShoppingOnboardingBackgroundDark from './resources/images/common/routine-shopping-onboarding-background-dark.png'
import secretDailyRetrospectHaveIcon from './resources/images/common/secret-daily-retrospect-have-icon.png'
import secretDailyRetrospectHaveInactiveIcon from './resources/images/common/secret-daily-retrospect-have-inactive-icon.png'
import secretRoutineHaveIcon from './resources/images/common/secret-routine-have-icon.png'
import secretRoutineHaveInactiveIcon from './resources/images/common/secret-routine-have-inactive-icon.png'
import shortMemo3CompleteIcon from './resources/images/common/short-memo-3-complete-icon.png'
import shortMemo3CompleteInactiveIcon from './resources/images/common/short-memo-3-complete-inactive-icon.png'
import shortMemo20CompleteIcon from './resources/images/common/short-memo-20-complete-icon.png'
import shortMemo20CompleteInactiveIcon from './resources/images/common/short-memo-20-complete-inactive-icon.png'
import shortMemo50Complete from './resources/images/common/short-memo-50-complete.png'
import shortMemo50CompleteInactive from './resources/images/common/short-memo-50-complete-inactive.png'
import shortMemoIcon from './resources/images/common/short-memo-icon.png'
import shortMemoIconDark from './resources/images/common/short-memo-icon-dark.png'
import signInBackgroundEmoji from './resources/images/common/sign-in-background-emoji.png'
import soundImageOff from './resources/images/common/sound-image-off.png'
import soundImageOffDark from './resources/images/common/sound-image-off-dark.png'
import soundImageOn from './resources/images/common/sound-image-on.png'
import soundImageOnDark from './resources/images/common/sound-image-on-dark.png'
import step2GraphImageDark from './resources/images/common/step-2-graph-image-dark.png'
import step2GraphImage from './resources/images/common/step2-graph-image.png'
import streakDaysGreenLight from './resources/images/common/streak-days-green-light.png'
import streakFire from './resources/images/common/streak-fire.png'
import streakGrayFire from './resources/images/common/streak-gray-fire.png'
import streakShield from './resources/images/common/streak-shield.png'
import streakShieldCheck from './resources/images/common/streak-shield-check.png'
import streakTrafficLightItem from './resources/images/common/streak-traffic-light-item.png'
import tailArrowRightIcon from './resources/images/common/tail-arrow-right-icon.png'
import timeStampTrackPreviewWeekView from './resources/images/common/time-stamp-track-preview-week-view-2x.png'
import todoDelayDarkIcon from './resources/images/common/todo-delay-dark-icon.png'
import todoDelayIcon from './resources/images/common/todo-delay-icon.png'
import toggleImage from './resources/images/common/toggle-image.png'
import trafficLightGreen1CompleteIcon from './resources/images/common/traffic-light-green-1-complete-icon.png'
import trafficLightGreen1CompleteInactiveIcon from './resources/images/common/traffic-light-green-1-complete-inactive-icon.png'
import trafficLightGreen3CompleteIcon from './resources/images/common/traffic-light-green-3-complete-icon.png'
import trafficLightGreen3CompleteInactiveIcon from './resources/images/common/traffic-light-green-3-complete-inactive-icon.png'
import trafficLightGreen10CompleteIcon from './resources/images/common/traffic-light-green-10-complete-icon.png'
import trafficLightGreen10CompleteInactiveIcon from './resources/images/common/traffic-light-green-10-complete-inactive-icon.png'
import trafficLightGreen30CompleteIcon from './resources/images/common/traffic-light-green-30-complete-icon.png'
import trafficLightGreen50CompleteIcon from './resources/images/common/traffic-light-green-50-complete-icon.png'
import trafficLightGreen50CompleteInactiveIcon from './resources/images/common/traffic-light-green-50-complete-inactive-icon.png'
import trafficLightGreen70Complete from './resources/images/common/traffic-light-green-70-complete.png'
import trafficLightGreen70CompleteInactive from './resources/images/common/traffic-light-green-70-complete-inactive.png'
import trafficLightGreen100Complete from './resources/images/common/traffic-light-green-100-complete.png'
import trafficLightGreen100CompleteInactive from './resources/images/common/traffic-light-green-100-complete-inactive.png'
import trafficLightGreen200Complete from './resources/images/common/traffic-light-green-200-complete.png'
import trafficLightGreen200CompleteInactive from './resources/images/common/traffic-light-green-200-complete-inactive.png'
import trafficLightGreen500Complete from './resources/images/common/traffic-light-green-500-complete.png'
import trafficLightGreen500CompleteInactive from './resources/images/common/traffic-light-green-500-complete-inactive.png'
import trafficLightGreen777CompleteIcon from './resources/images/common/traffic-light-green-777-complete-icon.png'
import trafficLightGreen1000CompleteIcon from './resources/images/common/traffic-light-green-1000-complete-icon.png'
import umbrellaIcon from './resources/images/common/umbrella-icon.png'
import userRestCompleteIcon from './resources/images/common/user-rest-complete-icon.png'
import userRestCompleteInactiveIcon from './resources/images/common/user-rest-complete-inactive-icon.png'
import viralContentLifeStyleImage from './resources/images/common/viral-content-lifestyle-image.png'
import viralContentsSelfcareTestImage from './resources/images/common/viral-contents-selfcare-test-image.png'
import wrappedGiftIcon from './resources/images/common/wrapped-gift-icon.png'
import xLogo from './resources/images/common/x-logo.png'
import yellowRibbon from './resources/images/common/yellow-ribbon.png'

/** Pictures that are the same in every interface language. */
export const commonImages = {
  pelkoBasicIcon,
  pelkoBasicIcon2x,
  pelkoBasicSmall,
  pelkoCelebrateIcon2xNew,
  pelkoCelebrateIcon3xNew,
  pelkoCelebrateSmileIcon,
  pelkoCelebrateSmileIcon2x,
  pelkoCheckIcon,
  pelkoCheckIcon2x,
  pelkoCheckIcon3x,
  pelkoCheckSmall,
  pelkoCheerImage,
  pelkoCheeringSmall,
  pelkoDefault,
  pelkoDefaultModalIcon,
  pelkoDefaultModalIcon2x,
  pelkoEggIcon,
  pelkoFrontHeartImage,
  pelkoHeartIcon,
  pelkoHideMouth,
  pelkoMessage,
  pelkoProfile,
  pelkoPromiseModalIcon,
  pelkoRestModalIcon2x,
  pelkoReviewImage,
  pelkoSmileIcon2x,
  pelkoSurveyModalIcon2x,
  pelkoTipIcon2x,
  pelkoWarnModalIcon,
  pelkoWarnModalIcon2x,
  pelkoWarningIcon,
  pelkoWarningSmall2x,
  leftHeartPelko,
  routine10CompleteIcon,
  routine10CompleteInactiveIcon,
  routine30CompleteIcon,
  routine30CompleteInactiveIcon,
  routine100CompleteIcon,
  routine100CompleteInactiveIcon,
  routine300CompleteIcon,
  routine300CompleteInactiveIcon,
  trafficLightGreen1CompleteIcon,
  trafficLightGreen1CompleteInactiveIcon,
  trafficLightGreen3CompleteIcon,
  trafficLightGreen3CompleteInactiveIcon,
  trafficLightGreen10CompleteIcon,
  trafficLightGreen10CompleteInactiveIcon,
  trafficLightGreen50CompleteIcon,
  trafficLightGreen50CompleteInactiveIcon,
  shortMemo3CompleteIcon,
  shortMemo3CompleteInactiveIcon,
  shortMemo20CompleteIcon,
  shortMemo20CompleteInactiveIcon,
  longMemo3CompleteIcon,
  longMemo3CompleteInactiveIcon,
  longMemo20CompleteIcon,
  longMemo20CompleteInactiveIcon,
  dailyRetrospect3WriteIcon,
  dailyRetrospect3WriteInactiveIcon,
  dailyRetrospect10WriteIcon,
  dailyRetrospect10WriteInactiveIcon,
  routine8HaveIcon,
  routine8HaveInactiveIcon,
  routine2DeleteIcon,
  routine2DeleteInactiveIcon,
  recurrenceByTimesOrDaysUseIcon,
  recurrenceByTimesOrDaysUseInactiveIcon,
  routine15HaveIcon,
  routine15HaveInactiveIcon,
  inviteFriends1CompleteIcon,
  inviteFriends1CompleteInactiveIcon,
  inviteFriends3CompleteIcon,
  inviteFriends3CompleteInactiveIcon,
  inviteFriends5CompleteIcon,
  inviteFriends5CompleteInactiveIcon,
  inviteFriends10CompleteIcon,
  inviteFriends10CompleteInactiveIcon,
  secretRoutineHaveIcon,
  secretRoutineHaveInactiveIcon,
  customDailyRetrospectHaveIcon,
  customDailyRetrospectHaveInactiveIcon,
  secretDailyRetrospectHaveIcon,
  secretDailyRetrospectHaveInactiveIcon,
  userRestCompleteIcon,
  userRestCompleteInactiveIcon,
  mysteryModalSeeIcon,
  mysteryModalSeeInactiveIcon,
  routine350Complete,
  routine350CompleteInactive,
  routine500Complete,
  routine500CompleteInactive,
  routine700Complete,
  routine700CompleteInactive,
  routine1000Complete,
  routine1000CompleteInactive,
  trafficLightGreen70Complete,
  trafficLightGreen70CompleteInactive,
  trafficLightGreen100Complete,
  trafficLightGreen100CompleteInactive,
  trafficLightGreen200Complete,
  trafficLightGreen200CompleteInactive,
  trafficLightGreen500Complete,
  trafficLightGreen500CompleteInactive,
  shortMemo50Complete,
  shortMemo50CompleteInactive,
  longMemo50Complete,
  longMemo50CompleteInactive,
  trafficLightGreen30CompleteIcon,
  trafficLightGreen777CompleteIcon,
  trafficLightGreen1000CompleteIcon,
  streakFire,
  streakGrayFire,
  streakTrafficLightItem,
  streakDaysGreenLight,
  streakShield,
  streakShieldCheck,
  longMemoIcon,
  longMemoIconDark,
  shortMemoIcon,
  shortMemoIconDark,
  todoDelayIcon,
  todoDelayDarkIcon,
  eraserEditModalIcon,
  vornaMouseIcon,
  vornaKeyboardIcon,
  plumetEmoji,
  tarselCaffeineEmoji,
  challenge100DaysEmoji,
  pushImageOn,
  pushImageOnDark,
  pushImageOff,
  pushImageOffDark,
  soundImageOn,
  soundImageOnDark,
  soundImageOff,
  soundImageOffDark,
  pushIcon,
  MailIcon,
  lineIcon,
  GoogleIcon,
  AppleIcon,
  FacebookIcon,
  loginDashboard,
  signInBackgroundEmoji,
  xLogo,
  logoIcon,
  logoDarkIcon,
  dayvantorGrayIcon,
  balloonIcon,
  umbrellaIcon,
  partyPopperIcon,
  clappingHandsIcon,
  brownBagIcon,
  desertIslandIcon,
  leftTwinkleIcon,
  rightTwinkleIcon,
  leftLargeTwinkleImage,
  rightLargeTwinkleImage,
  tailArrowRightIcon,
  greenRibbon,
  yellowRibbon,
  fireIcon,
  loveLetterIcon,
  wrappedGiftIcon,
  customMessageImage,
  downArrowIcon,
  GoalImage,
  information,
  questionIcon,
  modalCheckImage,
  celebrateBackground,
  restBackground,
  restBackgroundDark,
  routineShoppingOnboardingBackground,
  routineShoppingOnboardingBackgroundDark,
  introStep4Background,
  bayTreeLeft,
  bayTreeRight,
  step2GraphImage,
  step2GraphImageDark,
  routineGuideImage1,
  routineGuideImage2,
  routineGuideImage3,
  inviteFriendsMainImage,
  recommendRoutineImageMaritOlsande,
  recommendRoutineImageLisetMaraud,
  recommendRoutineImageTeodorBrask,
  recommendRoutineImageClean,
  recommendRoutineImageHygiene,
  recommendRoutineImageDiet,
  recommendRoutineImageBeauty,
  recommendRoutineImageWork,
  recommendRoutineImageNiceMorning,
  recommendRoutineImageGavrilTennick,
  recommendRoutineImagePet,
  recommendRoutineImageTitanMorning,
  recommendRoutineImageSelfCare,
  recommendRoutineImageMiracleMorning,
  recommendRoutineImageWorkOut,
  recommendRoutineImageMindCare,
  musicPromoThumbnail,
  musicPromoDetailTop,
  recruitThumbnailImage,
  recruitHeaderImage,
  ghostViralThumbnail,
  viralContentLifeStyleImage,
  viralContentsSelfcareTestImage,
  musicPromoDetail,
  musicPromoVarneoLogo,
  musicPromoOstrelLogo,
  musicPromoSinger,
  recruitGiftCardImage,
  editModalImage,
  recurrenceTimesGuideImage,
  toggleImage,
  bookTrackPreviewImage1,
  bookTrackPreviewImage3,
  timeStampTrackPreviewWeekView,
} as const
