/** Exports the core's `CommonHttpService` by the name that the account pages use. */
export { CommonHttpService as CommonInfoHttpService } from '@app/core/common/common-http.service';
