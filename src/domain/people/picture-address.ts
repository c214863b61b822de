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

const ofProvider = `https?://(${providers.join('|')})`
/** The cloud's rules do not know their own project, so the app looks at the rest itself. */
const ofStorage =
  '(https://firebasestorage[.]googleapis[.]com|http://(127[.]0[.]0[.]1|localhost):[0-9]+)/v0/b/'

/** Of a whole address, as both JavaScript and the access rules read it. */
export const PICTURE_ADDRESS = `(${ofProvider}|${ofStorage}).*`

export const isProvidersPicture = (address: string): boolean =>
  new RegExp(`^${ofProvider}`).test(address)
