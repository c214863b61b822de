/** On a phone, the app's pictures are part of the installation. */
export const holdPicture = async (_picture: number): Promise<void> => {}
