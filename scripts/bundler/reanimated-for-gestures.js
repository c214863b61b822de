/** Exports only what the gesture handler uses. Its own `require` would keep the whole package. */
export { default, setGestureState, useEvent, useSharedValue } from 'react-native-reanimated'
