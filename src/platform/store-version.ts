/** The app's newest version in its store; empty when that is not known. A browser has no store. */
export const getLatestStoreVersion = async (): Promise<string> => ''
