/** The browser version. Must equal the version in app.config.js, which native builds use. */
export const webAppVersion = '1.0'
