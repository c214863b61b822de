export { useAndroidBackButtonHandler } from './android-back-button'
export {
  BaseModal,
  BaseModalConfettiRef,
  BaseModalWithoutWrapper,
  BaseModalWithoutWrapperConfettiRef,
} from './base-modal'
export { ButtonModal, SimpleConfirmModal, TextOnlyConfirmModal } from './choice-modals'
export { confirm, type Question } from './confirm'
export { ConfirmModal, ConfirmModalPelkoType, ImageConfirmModal } from './confirm-modal'
export { DialogCloseButton } from './dialog-close-button'
export { GuideModal } from './guide-modal'
export { MinorUserCertificationModal } from './minor-user-certification-modal'
export { AlertModal, ImageAlertModal, SimpleButtonModal, SimpleModal } from './simple-modals'
