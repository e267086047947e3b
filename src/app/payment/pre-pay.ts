import { WechatAppId, WechatMobileAppId } from '@app/core/session/wechat-app-id';
import {
  type CardHolder,
  type CardPrePayRequest,
  type PayingCard,
  type PayingOrder,
  type PaymentResultQuery,
  type WechatPrePayRequest,
  WechatTradeType,
} from './records';

const orderFields = ({ orderId, bizType }: Pick<PayingOrder, 'orderId' | 'bizType'>) => ({
  orderId,
  bizType,
  ...(bizType === 'Flight' && { scene: 'FlightOrderPayment' as const }),
});

/** The request that starts a WeChat payment. `openId` is the user's id in WeChat's browser. */
export const wechatPrePay = (order: PayingOrder, openId?: string): WechatPrePayRequest => ({
  ...orderFields(order),
  paymentChannelTab: 'Wechatpay',
  payAmount: order.price,
  ...(openId === undefined
    ? { appId: WechatMobileAppId, tradeType: WechatTradeType.native }
    : { appId: WechatAppId, tradeType: WechatTradeType.jsapi, openId }),
});

/**
 * The request that starts a payment by bank card. `expiry` is the month in which the card expires
 * ("YYYY-MM").
 */
export const cardPrePay = (
  order: PayingOrder,
  card: PayingCard,
  holder: Partial<CardHolder>,
  expiry = '',
): CardPrePayRequest => ({
  ...card,
  ...holder,
  ...(expiry && { expiredDate: expiry.slice(5, 7) + expiry.slice(2, 4) }),
  ...orderFields(order),
  bank: card.bankCode,
  tradeType: WechatTradeType.native,
  paymentChannelTab: 'Bill99',
  payAmount: order.price,
});

/** The request for the result of a payment. The gateway treats flights abroad like domestic ones here. */
export const paymentResultQuery = (
  { orderId, bizType }: Pick<PayingOrder, 'orderId' | 'bizType'>,
  transactionId?: string,
): PaymentResultQuery => ({
  ...orderFields({ orderId, bizType: bizType === 'IntFlight' ? 'Flight' : bizType }),
  transactionId,
});
