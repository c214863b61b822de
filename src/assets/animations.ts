import type { AnimationObject } from 'lottie-react-native'
import arrow from './resources/animations/arrow.json'
import check from './resources/animations/check.json'
import starBurst from './resources/animations/star-burst.json'
import streakShield from './resources/animations/streak-shield.json'
import swipeLeft from './resources/animations/swipe-left.json'

export const ArrowLottie: AnimationObject = arrow
export const CheckLottie: AnimationObject = check
export const StarBurstLottie: AnimationObject = starBurst
export const StreakShieldLottie: AnimationObject = streakShield
export const SwipeLeftLottie: AnimationObject = swipeLeft
