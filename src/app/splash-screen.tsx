/** What the page shows until the app has started (public/index.html), again. */
const logo = document.getElementById('splash')?.innerHTML ?? ''

// biome-ignore lint/security/noDangerouslySetInnerHtml: it is the page's own
export const SplashScreen = () => <div id="splash" dangerouslySetInnerHTML={{ __html: logo }} />
