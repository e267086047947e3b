/** The account pages know the core's client under this name. */
export { CommonHttpService as CommonInfoHttpService } from '@app/core/common/common-http.service';
