import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { ReimbursementApplyRequest } from '../shared/order-records';

@Injectable({ providedIn: 'root' })
export class ReimbursementHttpService {
  /** Returns whether the gateway has accepted the voucher request. */
  readonly applyReimbursement = endpoint<boolean, ReimbursementApplyRequest>(
    '/front/v1/reimbursement/applyReimbursement',
  );

  readonly cancelReimbursement = endpoint('/front/v1/reimbursement/cancelReimbursement');
  readonly modifyReimbursement = endpoint('/front/v1/reimbursement/modifyReimbursement');
}
