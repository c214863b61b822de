export interface FocusOptions {
  /** Nothing else can be reached while it shows. */
  isModal?: boolean
  /** The id of a view elsewhere that belongs to the dialog while it shows. */
  besideId?: string
  /** The view that gets the focus at the end, where that is not the one that had it before. */
  returnTo?: unknown
}
