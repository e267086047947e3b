import type { BizType } from '@app/core/constants/api-enums';

export interface UnpaidCount {
  bizType: BizType;
  /** Missing or 0 if the product has no unpaid orders. */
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
  /** When the unpaid order is closed. Valid only if `hasDeadline` is true. */
  paymentDeadline?: string;
}
