import { type Pictures, toCome } from './picture'

export const brandPictures: Pictures = {
  MailIcon: toCome(20, 20),
  lineIcon: toCome(20, 20),
  GoogleIcon: toCome(20, 20),
  AppleIcon: toCome(30, 30),
  FacebookIcon: toCome(20, 20),
  loginDashboard: toCome(360, 230),
  signInBackgroundEmoji: toCome(390, 844),
  xLogo: toCome(24, 24),
  logoIcon: toCome(170, 70),
  logoDarkIcon: toCome(180, 70),
}
