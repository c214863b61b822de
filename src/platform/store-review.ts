/** The store's own review dialog. A browser has no store. */
export const isStoreReviewAvailable = async (): Promise<boolean> => false

export const requestStoreReview = async (): Promise<void> => {}
