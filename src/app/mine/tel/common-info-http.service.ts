/** The name under which the account pages use the HTTP service of the core. */
export { CommonHttpService as CommonInfoHttpService } from '@app/core/common/common-http.service';
