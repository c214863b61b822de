/** What the five sign-in providers say about a person who has logged in with them. */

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
  apple: { identityToken: string; nonce: string }
  /** With a nonce the token is the limited login's identity token. */
  facebook: { token: string; nonce?: string }
  kakao: { accessToken: string; profile: KakaoProfile }
  line: { accessToken: string; profile: LineProfile }
}

export type ProviderName = keyof Logins

export interface Provider<Name extends ProviderName> {
  /** Null when the person cancels. */
  logIn(): Promise<Logins[Name] | null>
  logOut(): Promise<unknown>
}

export type Providers = { [Name in ProviderName]: Provider<Name> }

/** What the app asks of the guardian's identity check. */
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
  /** "true" when the guardian has passed. */
  success?: string
}

/** The pages that the local cloud serves in the place of outside companies, with their answers. */
export type StandInAnswers = Logins & { certification: CertificationResult }

export interface CertificationViewProps {
  request: CertificationRequest
  onResult(result: CertificationResult): void
  /** The person has closed the check's own window. */
  onCancel(): void
  /** The check could not be opened. */
  onFailure(error: unknown): void
}
