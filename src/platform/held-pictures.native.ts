/** A phone has the app's pictures with it. */
export const holdPicture = async (_picture: number): Promise<void> => {}
