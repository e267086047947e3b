import type {
  CardType,
  PayMode,
  PaymentChannel,
  PaymentResultStatus,
  ProductType,
} from '@app/core/constants';
import type { AppError } from '@app/core/http/app-error';
import type { Observable } from 'rxjs';

/** The order that a pay sheet is opened for. */
export interface PayingOrder {
  orderId: string;
  bizType: ProductType;
  /** In yuan; trains hand it over as text. */
  price: number | string;
}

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

export type PaymentScene = 'FlightOrderPayment';
export const WechatTradeType = { native: 'NATIVE', jsapi: 'JSAPI' } as const;
export type WechatTradeType = (typeof WechatTradeType)[keyof typeof WechatTradeType];

interface PrePayBase {
  orderId: string;
  bizType: ProductType;
  tradeType: WechatTradeType;
  payAmount: number | string;
  scene?: PaymentScene;
}
export interface WechatPrePayRequest extends PrePayBase {
  paymentChannelTab: 'Wechatpay';
  appId: string;
  openId?: string;
}
export interface CardPrePayRequest extends PrePayBase, Partial<CardHolder> {
  paymentChannelTab: 'Bill99';
  bank?: string;
  /** "MMYY" */
  expiredDate?: string;
}
export type PrePayRequest = WechatPrePayRequest | CardPrePayRequest;

export interface PrePayAnswer {
  transactionId: string;
  prepayId?: string;
  nonceStr?: string;
  cardId?: string;
}

export interface PaymentResultQuery {
  transactionId?: string;
  bizType: ProductType;
  orderId: string;
  scene?: PaymentScene;
}

export interface PaymentChannelEntry {
  channel: PaymentChannel;
  name: string;
  /** The merchant under which a WeChat payment is signed. */
  merchantId?: string;
}
export interface PaymentChannelGroup {
  channels?: PaymentChannelEntry[];
}

export interface CardHolder {
  cardHolderName: string;
  cardHolderId: string;
  mobile: string;
  cvv2: string;
}

export interface CardInfoQuery {
  paymentChannelTab: 'Bill99';
  cardNo: string;
}
interface CardBase {
  /** A code of the dictionary "Bank". */
  bankCode: string;
  cardType: CardType;
  cardHolderId?: string;
  mobile?: string;
}
/** A card that the user has typed. */
export interface BankCardInfo extends CardBase {
  cardNo: string;
}
/** A card that the user has saved. */
export interface CustomerBankCard extends CardBase {
  cardId: string;
  /** What may be shown of the number. */
  storableCardNo: string;
}
export type PayingCard = BankCardInfo | CustomerBankCard;
export const isSavedCard = (card: PayingCard): card is CustomerBankCard => 'cardId' in card && !!card.cardId;

export interface SmsPayRequest {
  cardId: string;
  prepayId: string;
  transactionId: string;
  saveToUsual: boolean;
  validCode: string;
  paymentChannelTab: 'Bill99';
}
