import type { Params } from '@angular/router';
import { PaymentResultStatus } from '@app/core/constants';
import { mayHaveSucceeded } from '@app/core/http/app-error';
import type { OrderPayResult } from '@app/payment/order-payment';

const { FAIL, SUCCESS } = PaymentResultStatus;

/** The URL parameters of the result page after a payment. Undefined if there is no result to show. */
export function payResultParams(
  orderId: string,
  result: OrderPayResult | undefined,
  isFromDetailPage: boolean,
): Params | undefined {
  const common = { orderId, mode: '支付', isFromDetailPage };
  switch (result?.kind) {
    case 'personal': {
      const { status, success, transactionId } = result;
      return { ...common, status, success, ...(transactionId && { transactionId }) };
    }
    case 'credit':
    case 'settled':
      return { ...common, status: SUCCESS, success: true };
    case 'failed':
      // After a fault of the gateway, the order may still turn out to be paid: no page must say that it isn't.
      return mayHaveSucceeded(result.error) ? undefined : { ...common, status: FAIL, success: false };
    default:
      return undefined;
  }
}
