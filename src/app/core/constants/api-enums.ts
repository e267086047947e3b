import { ValueOf } from './value-of';

const values = <const T extends readonly string[]>(...names: T) =>
  Object.fromEntries(names.map(name => [name, name])) as { readonly [K in T[number]]: K };

export const BizType = values(
  'Car',
  'CommonOrder',
  'Flight',
  'Hotel',
  'Insurance',
  'IntFlight',
  'IntHotel',
  'Pickup',
  'PrizeOrder',
  'Train',
);
export type BizType = ValueOf<typeof BizType>;

/**
 * A login link names the page that it opens, such as "HotelSearch", and can bring a travel approval. The app
 * looks for an approval for the first product in this list that the name contains. For "IntHotelSearch" that
 * is "Hotel": travel approvals for hotels are used for hotels abroad, too.
 */
export const pageBizTypes: readonly BizType[] = Object.values(BizType).filter(type => type !== 'Car');

export const PassengerType = values('Adult', 'Child', 'Infant');
export type PassengerType = ValueOf<typeof PassengerType>;

export const CardType = values('CreditCard', 'DebitCard');
export type CardType = ValueOf<typeof CardType>;

/** Purpose of an SMS code. */
export const VerifyCodeScene = values('Login', 'ModifyMobile', 'ResetPassword');
export type VerifyCodeScene = ValueOf<typeof VerifyCodeScene>;

export const PaymentChannel = values(
  'Bill99',
  'Bill99_CNP',
  'CorpCredit',
  'OfflinePay',
  'PreDeposit',
  'SmsPay',
  'Wechatpay',
);
export type PaymentChannel = ValueOf<typeof PaymentChannel>;

export const PaymentStatus = values(
  'Billed',
  'Multiple',
  'Paid',
  'PartialRefund',
  'PreBilled',
  'Refunded',
  'SelfPay',
  'UnPaid',
  'WaitRefund',
);
export type PaymentStatus = ValueOf<typeof PaymentStatus>;

export const AuthorizeStatus = values('Cancelled', 'None', 'Passed', 'Rejected', 'WaitAuthorize');
export type AuthorizeStatus = ValueOf<typeof AuthorizeStatus>;

/** Status of an entry in the courier's tracking list. */
export const ExpressStatus = values(
  'Collected',
  'Exception',
  'InDelivery',
  'InTransport',
  'Received',
  'Rejection',
  'UnCollected',
  'Unknown',
);
export type ExpressStatus = ValueOf<typeof ExpressStatus>;

export const ApprovalPolicyType = values(
  'FillApprovalNoOnly',
  'None',
  'UseCustomerApproval',
  'UseSysApproval',
);
export type ApprovalPolicyType = ValueOf<typeof ApprovalPolicyType>;

/**
 * The consequence of a violation of the travel policy: for example, the booking is forbidden, or needs an
 * authorisation.
 */
export const OverrunControlType = values(
  'AuthorizeCompulsively',
  'Forbidden',
  'WarningAndAuthorize',
  'WarningOnly',
);
export type OverrunControlType = ValueOf<typeof OverrunControlType>;

export const RefundMode = values('RefundByBackTrack', 'RefundToPreDepositAccount');
export type RefundMode = ValueOf<typeof RefundMode>;
