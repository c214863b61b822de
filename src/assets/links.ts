/*
 * Builds the web addresses the app links out to: pages of its own site, the invitation site and
 * picture, X, Instagram and the app stores. The constants are fixed when the module loads, and an
 * `EXPO_PUBLIC_*` variable that is unset or empty falls back to a default because of `||`. Page
 * paths start with a slash, so the site address has to come without a trailing one.
 */
import { device } from '#/platform/device'
import { ownOrigin } from '#/platform/links'

/** The website with the terms, the FAQ and other pages. */
const site = process.env.EXPO_PUBLIC_SITE_URL || 'https://dayvantor.example'

/**
 * Only the support channel can be overridden alone, and its variable replaces the whole address;
 * the other entries move together with `site`.
 */
export const links = {
  KAKAO_TALK_CHANNEL: process.env.EXPO_PUBLIC_SUPPORT_CHANNEL_URL || `${site}/ko/support`,
  TERMS_AND_CONDITIONS_LINK: `${site}/ko/terms`,
  EN_TERMS_AND_CONDITIONS_LINK: `${site}/en/terms`,
  PRIVACY_POLICY_LINK: `${site}/ko/privacy`,
  EN_PRIVACY_POLICY_LINK: `${site}/en/privacy`,
  PRODUCT_FAQ_KO: `${site}/ko/faq`,
  PRODUCT_FAQ_EN: `${site}/en/faq`,
  PRODUCT_FAQ_JA: `${site}/ja/faq`,
  PRODUCT_FAQ_FR: `${site}/fr/faq`,
  PRODUCT_FAQ_DE: `${site}/de/faq`,
  PRODUCT_FAQ_VI: `${site}/vi/faq`,
  PRODUCT_FAQ_ID: `${site}/id/faq`,
} as const

export const REPORT_USER_URL = process.env.EXPO_PUBLIC_REPORT_USER_URL || `${site}/report`

/** The site that invitations link to. In a browser, the default is the app's own address. */
export const INVITATION_SITE = process.env.EXPO_PUBLIC_SITE_URL || ownOrigin || site
/**
 * Falls back to `site`, not `INVITATION_SITE`, so the picture's address doesn't follow the
 * browser's own origin.
 */
export const INVITATION_PICTURE_URL =
  process.env.EXPO_PUBLIC_INVITATION_PICTURE_URL || `${site}/invitation.png`

export const X_POST_URL = 'https://x.com/intent/tweet'

/** Many people type their name with the `@`. */
export const getInstagramLink = (handle: string): string =>
  `https://www.instagram.com/${encodeURIComponent(handle.trim().replace(/^@/, ''))}`

const androidPackage = process.env.EXPO_PUBLIC_ANDROID_PACKAGE || 'app.dayvantor'
const appStoreId = process.env.EXPO_PUBLIC_APP_STORE_ID || '0000000000'

export const getAndAppLink = (): string =>
  `https://play.google.com/store/apps/details?id=${androidPackage}`
export const getIosAppLink = (): string => `https://apps.apple.com/kr/app/id${appStoreId}`
/**
 * Any system other than `'ios'`, a browser included, gets the Google Play address.
 */
export const getStoreLink = (): string =>
  device.system === 'ios' ? getIosAppLink() : getAndAppLink()
