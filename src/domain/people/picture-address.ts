/**
 * Everybody who sees a profile loads its picture, so the picture's server learns who sees the
 * profile and when. Only our own storage and the sign-in providers are allowed.
 */
const providers = [
  'lh[0-9][.]googleusercontent[.]com/',
  'platform-lookaside[.]fbsbx[.]com/',
  'graph[.]facebook[.]com/[0-9]+/picture',
  'k[.]kakaocdn[.]net/',
  '[a-z]+[.]line-scdn[.]net/',
]

const ofProvider = `https?://(${providers.join('|')}).*`
/**
 * The access rules do not know their own project, so the app checks the bucket itself. Slashes in a
 * file's name must be escaped: after a real slash, `..` could lead to another bucket.
 */
const ofStorage =
  '(https://firebasestorage[.]googleapis[.]com|http://(127[.]0[.]0[.]1|localhost):[0-9]+)' +
  '/v0/b/[A-Za-z0-9._-]+/o/[A-Za-z0-9%._-]+([?][A-Za-z0-9%._=&-]*)?'

/** Matches a whole URL, both in JavaScript and in the access rules. */
export const PICTURE_ADDRESS = `(${ofProvider}|${ofStorage})`

const isWhole = (pattern: string) => (address: string) => new RegExp(`^${pattern}$`).test(address)

export const isProvidersPicture = isWhole(ofProvider)
export const isStoredPicture = isWhole(ofStorage)

/**
 * A person's own pictures: the current one, and the next one until it is saved. Nobody has more.
 */
export const picturePlaces = (userUid: string): [string, string] => [
  `media/${userUid}/0_profile-image`,
  `media/${userUid}/1_profile-image`,
]
