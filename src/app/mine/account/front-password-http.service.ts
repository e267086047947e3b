/*
 * Offers the request that sets a new password, sent along with the mobile number and the code for
 * it.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

export interface ResetPasswordRequest {
  verificationCode: string;
  mobile: string;
  password: string;
  reenterPassword: string;
}

@Injectable({ providedIn: 'root' })
export class FrontPasswordHttpService {
  readonly resetPassword = endpoint<unknown, ResetPasswordRequest>('/front/v1/account/password/reset');
}
