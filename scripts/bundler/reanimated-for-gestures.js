/** All that the gesture handler uses. It would `require` the whole package, and so keep all of it. */
export { default, setGestureState, useEvent, useSharedValue } from 'react-native-reanimated'
