/** Repeats the splash screen of `public/index.html`. */
const logo = document.getElementById('splash')?.innerHTML ?? ''

// biome-ignore lint/security/noDangerouslySetInnerHtml: this is our own HTML
export const SplashScreen = () => <div id="splash" dangerouslySetInnerHTML={{ __html: logo }} />
