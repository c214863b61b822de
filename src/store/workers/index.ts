type Worker = () => Generator<unknown, void, unknown>

/** The store's long-running workers, in the order in which they start. */
export const workers: readonly Worker[] = []
