/** The app's latest version in its store. Empty if unknown, as in a browser. */
export const getLatestStoreVersion = async (): Promise<string> => ''
