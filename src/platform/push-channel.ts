/** Android's channel for messages from the cloud, also set as the default in firebase.json. */
export const PUSH_CHANNEL = 'messages'
