export interface FocusOptions {
  /** Nothing else can be reached while the dialog is open. */
  isModal?: boolean
  /** The id of a view outside the dialog that belongs to it. */
  besideId?: string
  /** The view that gets the focus afterwards, if it is not the one that had it before. */
  returnTo?: unknown
}
