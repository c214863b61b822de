import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { Keyboard } from 'react-native'
import { windowHeightAtom } from './window-size'

/** Until the keyboard has been measured, it is assumed to cover this share of the window. */
const USUAL_SHARE = 0.4

export function useKeyboardStatus() {
  const windowHeight = useAtomValue(windowHeightAtom)
  const [isOpen, setIsOpen] = useState(false)
  const [willOpen, setWillOpen] = useState(false)
  const [keyboardHeight, setKeyboardHeight] = useState(windowHeight * USUAL_SHARE)

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardWillShow', ({ endCoordinates }) => {
        setWillOpen(true)
        setKeyboardHeight(endCoordinates.height)
      }),
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => {
        setIsOpen(true)
        // Android only reports the keyboard once it is open.
        setKeyboardHeight(endCoordinates.height)
      }),
      Keyboard.addListener('keyboardWillHide', () => setWillOpen(false)),
      Keyboard.addListener('keyboardDidHide', () => setIsOpen(false)),
    ]
    return () => {
      for (const subscription of subscriptions) subscription.remove()
    }
  }, [])

  return { isOpen, willOpen, keyboardHeight }
}
