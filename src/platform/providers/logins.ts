/** What the five sign-in providers report about a user. */

export interface KakaoProfile {
  email?: string | null
  nickname: string
  profileImageUrl?: string | null
  gender?: string | null
  phoneNumber?: string | null
  birthyear?: string | null
  birthday?: string | null
}

export interface LineProfile {
  userID: string
  displayName: string
  pictureURL?: string | null
}

export interface Logins {
  google: { idToken: string; email: string }
  /** Accounts of companies and schools can lack an email address. */
  apple: { identityToken: string; nonce: string; email?: string }
  /** With a nonce, `token` is the identity token of Facebook's limited login. */
  facebook: { token: string; nonce?: string }
  kakao: { accessToken: string; profile: KakaoProfile }
  line: { accessToken: string; profile: LineProfile }
}

export type ProviderName = keyof Logins

export interface Provider<Name extends ProviderName> {
  /** Null if the user cancels. */
  logIn(): Promise<Logins[Name] | null>
  logOut(): Promise<unknown>
}

export type Providers = { [Name in ProviderName]: Provider<Name> }

/** The request for a guardian's identity check. */
export interface CertificationRequest {
  carrier: string
  company: string
  name: string
  phone: string
  merchant_uid: string
  min_age: string
  popup: boolean
}

export interface CertificationResult {
  /** "true" if the guardian has passed. */
  success?: string
}

/** The answers of the local cloud's pages that stand in for external services. */
export type StandInAnswers = Logins & { certification: CertificationResult }

export interface CertificationViewProps {
  request: CertificationRequest
  onResult(result: CertificationResult): void
  /** The user has closed the check's window. */
  onCancel(): void
  onFailure(error: unknown): void
}
