import type { Observable } from 'rxjs';
import type { PayMode, PaymentResultStatus } from '@app/core/constants';
import type { AppError } from '@app/core/http/app-error';
import type { PayingOrder } from './records';

export interface PayModalProps extends PayingOrder {
  payMode: PayMode;
  /** Whether the sheet shows an overlay while `beforePrePayFn` runs; true by default. */
  showLoading?: boolean;
  /** The caller's last check before the payment, which starts only if the check emits true. */
  beforePrePayFn?: () => Observable<boolean>;
}

/** The result of a payment. A pay sheet that closes without a payment returns undefined instead. */
export interface PayModalResult {
  status: PaymentResultStatus;
  success: boolean;
  /**
   * Id of the payment. Set only if the user paid with WeChat or a bank card. A payment from the
   * organisation's credit has no such id.
   */
  transactionId?: string;
  /**
   * True if the user hasn't paid now, because an earlier payment has turned out to be successful. WeChat had
   * reported it as cancelled or failed, or its result was unknown.
   */
  isEarlierPayment?: true;
  /** `message` and `error` are set only for failed credit payments. */
  message?: string;
  error?: AppError;
}
