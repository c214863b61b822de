/** What people agree to when they sign up. */
export interface Consents {
  /** Separate from the others: ticking every single consent does not set it. */
  isAllChecked: boolean
  tosAgreed: boolean
  privacyPolicyAgreed: boolean
  emailEnabled: boolean
  smsEnabled: boolean
  appPushEnabled: boolean
  /** The person says that they are under 14. */
  minorUserAgreed: boolean
}

const all = (isGiven: boolean) => ({
  isAllChecked: isGiven,
  tosAgreed: isGiven,
  privacyPolicyAgreed: isGiven,
  emailEnabled: isGiven,
  smsEnabled: isGiven,
  appPushEnabled: isGiven,
})

export const noConsents: Consents = { ...all(false), minorUserAgreed: false }

export function toggleConsent(consents: Consents, name: keyof Consents): Consents {
  const isGiven = !consents[name]
  if (name === 'isAllChecked') return { ...consents, ...all(isGiven) }
  if (name === 'minorUserAgreed' || isGiven) return { ...consents, [name]: isGiven }
  return { ...consents, [name]: false, isAllChecked: false }
}

export const hasRequiredConsents = (consents: Consents, isGuardianCertified: boolean): boolean =>
  consents.tosAgreed &&
  consents.privacyPolicyAgreed &&
  (!consents.minorUserAgreed || isGuardianCertified)
