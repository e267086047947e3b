import type { Observable } from 'rxjs';
import type { PayMode, PaymentResultStatus } from '@app/core/constants';
import type { AppError } from '@app/core/http/app-error';
import type { PayingOrder } from './records';

export interface PayModalProps extends PayingOrder {
  payMode: PayMode;
  /** Whether the sheet shows an overlay while the caller's check runs; true unless given. */
  showLoading?: boolean;
  /** The caller's check before money moves. Only an answer of true lets the payment go on. */
  beforePrePayFn?: () => Observable<boolean>;
}

/** How a pay sheet ended; it closes without one when the user left it or the caller's check said no. */
export interface PayModalResult {
  status: PaymentResultStatus;
  success: boolean;
  /** Personal payments. */
  transactionId?: string;
  /** Refused credit payments. */
  message?: string;
  error?: AppError;
}
