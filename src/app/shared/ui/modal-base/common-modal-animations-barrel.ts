// The app doesn't use this file, but code outside this repository may import it.

export { ModalAnimations as CommonModalAnimations } from '@app/core/feedback/modal-animations';
