import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { ReimbursementApplyRequest } from '../shared/order-records';

@Injectable({ providedIn: 'root' })
export class ReimbursementHttpService {
  /** Requests the voucher (报销凭证) for an order. Returns whether the gateway has accepted the request. */
  readonly applyReimbursement = endpoint<boolean, ReimbursementApplyRequest>(
    '/front/v1/reimbursement/applyReimbursement',
  );

  // Not used by the app, but offered by the gateway:
  readonly cancelReimbursement = endpoint('/front/v1/reimbursement/cancelReimbursement');
  readonly modifyReimbursement = endpoint('/front/v1/reimbursement/modifyReimbursement');
}
