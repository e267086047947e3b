import type { CardType, PaymentChannel } from '@app/core/constants/api-enums';
import type { ProductType } from '@app/core/constants/kinds';

/** The order that a pay sheet is opened for. */
export interface PayingOrder {
  orderId: string;
  bizType: ProductType;
  /** Amount in yuan. Train orders have it as text. */
  price: number | string;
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
  /** Month and year as "MMYY". */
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
  /** The merchant id with which the gateway signs a WeChat payment. */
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
/** A new card, whose number the user has typed. */
export interface BankCardInfo extends CardBase {
  cardNo: string;
}
/** A card that the user has saved. */
export interface CustomerBankCard extends CardBase {
  cardId: string;
  /** The last digits of the card number. */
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
