import type { TravelType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';
import type { OrderInvoice } from '@app/invoice/records';

export interface CommonOrderPayment {
  transNo?: string;
  /** A code of the dictionary "PaymentChannel". */
  paymentChannel?: string;
  memo?: string;
  paymentTime?: string;
}

/**
 * A traveller of an order. `docNo` and `mobile` are masked. To show the whole number, the app sends its
 * ciphertext to the gateway, which decrypts it.
 */
export interface CommonOrderTraveller {
  travellerName?: string;
  /** The department that bears the cost. */
  belongedDeptName?: string;
  projectName?: string;
  docType?: string;
  docNo?: string;
  docNoCiphertext?: string;
  mobile?: string;
  mobileCiphertext?: string;
  email?: string;
}

export interface CommonOrderDetail {
  bigOrderNo?: string;
  /**
   * `status`, `paymentStatus` and `payMode` are codes of the dictionaries "CommonOrderStatus",
   * "OrderPaymentStatus" and "PaymentMode".
   */
  status?: OrderStatus;
  paymentStatus?: string;
  payMode?: string;
  /** In yuan. */
  paymentAmount?: number;
  payments?: CommonOrderPayment[];
  /** The booked product, such as a visa. The page shows its dates exactly as the gateway sends them. */
  productInfo?: {
    productName?: string;
    travelCityName?: string;
    departureDate?: string;
    arrivalDate?: string;
  };
  bookingInfo?: { travelType?: TravelType; bookingDate?: string };
  travellers?: CommonOrderTraveller[];
  contactInfo?: { name?: string; mobile?: string; mobileCiphertext?: string };
  invoice?: OrderInvoice;
}
