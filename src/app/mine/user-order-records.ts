import type { BizType } from '@app/core/constants/api-enums';

export interface UnpaidCount {
  bizType: BizType;
  /** Missing or 0 when no order of the product waits for payment. */
  count?: number;
}
export interface UnpaidOrderCounts {
  items?: UnpaidCount[];
}

export interface OrderPaymentDeadlineQuery {
  bigOrderId: string;
  orderId: string;
  bizType: BizType;
}
export interface OrderPaymentDeadline {
  hasDeadline: boolean;
  /** When an unpaid order is closed; holds only with `hasDeadline`. */
  paymentDeadline?: string;
}
