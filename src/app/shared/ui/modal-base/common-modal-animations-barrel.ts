export { ModalAnimations as CommonModalAnimations } from '@app/core/feedback/modal-animations';
