/** Android's channel for all that the cloud sends. firebase.json names it as the default, too. */
export const PUSH_CHANNEL = 'messages'
