/*
 * Fixed texts and codes for orders, payments, invoices and approvals. Apart from the approval
 * icons, each object is paired with a type of the same name that `ValueOf` derives from its
 * values, so an added value also extends the type.
 */
import { ValueOf } from './value-of';

export const OrderOperation = {
  cancelOrder: 'cancelOrder',
  payOrder: 'payOrder',
  returnOrder: 'returnOrder',
  changeOrder: 'changeOrder',
  netCheckInOrder: 'netCheckInOrder',
  repay: '支付',
} as const;
export type OrderOperation = ValueOf<typeof OrderOperation>;

/**
 * `pay` and `repay` share the text 支付, so the type has four members for five keys, and the text
 * alone can't tell the two apart.
 */
export const FlightOrderActionText = {
  cancel: '取消',
  pay: '支付',
  refund: '退票',
  change: '改签',
  repay: '支付',
} as const;
export type FlightOrderActionText = ValueOf<typeof FlightOrderActionText>;

export const HotelOrderActionText = { pay: '支付', repay: '支付', refund: '退订', cancel: '取消' } as const;
export type HotelOrderActionText = ValueOf<typeof HotelOrderActionText>;

/**
 * Some names differ from their values: `SUCCESS` is 'PAID_SUCCESS'. Compare with the constant, not
 * with its name.
 */
export const PaymentResultStatus = {
  ERROR: 'ERROR',
  SUCCESS: 'PAID_SUCCESS',
  FAIL: 'PAID_FAIL',
  CLOSED: 'CLOSED',
  BUSY: 'BUSY',
  POLLING: 'PAID_POLLING',
  PAYING: 'PAYING',
} as const;
export type PaymentResultStatus = ValueOf<typeof PaymentResultStatus>;

export const InvoiceTitleType = {
  Corporation: 'Corporation',
  NonEnterpriseEntity: 'NonEnterpriseEntity',
  Personal: 'Personal',
} as const;
export type InvoiceTitleType = ValueOf<typeof InvoiceTitleType>;

/** Icon of each approval status. `color` is a name of the app's colour palette. */
export const ApprovalStatusIcons = {
  Passed: { url: 'assets/icon/approval/Passed.svg', color: 'secondary' },
  WaitApproval: { url: 'assets/icon/approval/Waite.svg', color: 'lightblue' },
  WaitAuthorize: { url: 'assets/icon/approval/Waite.svg', color: 'lightblue' },
  Cancelled: { url: 'assets/icon/approval/Cancelled.svg', color: 'darkgrey' },
  Rejected: { url: 'assets/icon/approval/Rejected.svg', color: 'danger' },
} as const;
