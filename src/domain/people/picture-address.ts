/**
 * A profile's picture is loaded by everybody who meets its person, so the server that it lies on
 * learns who does, and when. It may lie with us, or with who signs people in.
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
 * The cloud's rules do not know their own project, so the app looks at the bucket itself. A file's
 * name has its slashes escaped: behind a real one `..` would lead to anybody's bucket.
 */
const ofStorage =
  '(https://firebasestorage[.]googleapis[.]com|http://(127[.]0[.]0[.]1|localhost):[0-9]+)' +
  '/v0/b/[A-Za-z0-9._-]+/o/[A-Za-z0-9%._-]+([?][A-Za-z0-9%._=&-]*)?'

/** Of a whole address, as both JavaScript and the access rules read it. */
export const PICTURE_ADDRESS = `(${ofProvider}|${ofStorage})`

const isWhole = (pattern: string) => (address: string) => new RegExp(`^${pattern}$`).test(address)

export const isProvidersPicture = isWhole(ofProvider)
export const isStoredPicture = isWhole(ofStorage)

/**
 * Where a person's own pictures lie: the one that their profile shows, and the next one, until it is
 * saved. So nobody keeps more than two.
 */
export const picturePlaces = (userUid: string): [string, string] => [
  `media/${userUid}/0_profile-image`,
  `media/${userUid}/1_profile-image`,
]
