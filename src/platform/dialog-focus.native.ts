export const holdFocus = (_dialog: unknown, _onEscape: () => void) => () => {}
