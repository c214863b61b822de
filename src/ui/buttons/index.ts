export { ActionButton, ButtonBar } from './action-buttons'
export { BaseButton } from './base-button'
export {
  ActiveButton,
  ContainButton,
  FixedButton,
  IconButton,
  OutlineButton,
  SubmitButton,
  TextButton,
} from './button-variants'
export { CheckBoxButton, GreenRadioButton, RadioButton, RoundCheck } from './choices'
export { HeaderGoBackButton } from './header-go-back-button'
export {
  RoundSegmentButtonsContainer,
  SegmentButton,
  SquareSegmentButtonsContainer,
} from './segments'
