/*
 * Takes simulated payments for orders and keeps them, with the bank cards used, in the server
 * state. A payment starts in `prePay`, which closes the order's older open payments and returns
 * the ids that later requests must repeat. A card payment ends in `smsPay`, which needs the SMS
 * code. A WeChat payment is signed with `sign`, then decided by a request to `/__gateway/wechat`.
 * Both kinds succeed through `settle`, which pays the order, and the app reads the outcome from
 * `getPaymentResult`.
 */
import { createHash, randomUUID } from 'node:crypto';
import type {
  BankCardInfo,
  CardInfoQuery,
  CardPrePayRequest,
  CustomerBankCard,
  PaymentChannelGroup,
  PaymentResultQuery,
  PrePayAnswer,
  PrePayRequest,
  SmsPayRequest,
} from '../../src/app/payment/records.ts';
import type { PaymentResultStatus } from '../../src/app/core/constants/orders.ts';
import { sendSmsCode, spendSmsCode } from '../accounts.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { orderOf, pay, payable } from './orders.ts';
import { employeeOf } from '../session.ts';
import { part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';

interface Transaction {
  id: string;
  prepayId: string;
  nonceStr: string;
  orderId: string;
  amount: number;
  /**
   * The payer's session. The gateway needs it when WeChat reports the payment, because that request has none.
   */
  employeeToken: string;
  /**
   * Only an "Open" payment can still change. The other three states are final, because each place
   * that sets a state checks for "Open" first.
   */
  state: 'Open' | 'Paid' | 'Failed' | 'Closed';
  /**
   * Whether the app may get the result of this payment. After a WeChat payment, the app's first request for
   * the result still gets "PAYING", because real results come late, too.
   */
  isResultKnown: boolean;
  /**
   * Set only for payments on the "Bill99" tab; `smsPay` refuses a payment without it. It is the
   * same object as in `cards`, so a change of `isSaved` here also shows in the user's card list.
   */
  card?: Card;
}

interface Card extends CustomerBankCard {
  cardNo: string;
  employeeId: string;
  /**
   * Whether the card belongs to the user's list. A newly entered card starts with false, and
   * deleting a card only resets this flag, so an open payment can still use its record.
   */
  isSaved: boolean;
}

const wechatMerchant = '1603718295';
/**
 * The key is the transaction id. A map keeps the order of insertion, so its last value is the
 * latest payment.
 */
const transactions = part(() => new Map<string, Transaction>());

const card = (cardId: string, employeeId: string, cardNo: string): Card => ({
  ...bankOf(cardNo),
  cardId,
  employeeId,
  cardNo,
  isSaved: true,
  storableCardNo: cardNo.slice(-4),
  cardHolderId: '320106198904122719',
  mobile: '13800138000',
});
const cards = part(() => [card('card-lin-salary', 'emp-lin-civil', '6217001210024458901')]);

/** The banks and card types, by the first digits of the card number. */
const banks: readonly [digits: string, bankCode: string, cardType: Card['cardType']][] = [
  ['621700', 'CCB', 'DebitCard'],
  ['622202', 'ICBC', 'DebitCard'],
  ['622848', 'ABC', 'DebitCard'],
  ['621483', 'CMB', 'DebitCard'],
  ['622575', 'CMB', 'CreditCard'],
  ['625330', 'ICBC', 'CreditCard'],
];

function bankOf(cardNo: string): Pick<Card, 'bankCode' | 'cardType'> {
  // Gives false for a malformed number and undefined for unknown first digits; both lead to the
  // same refusal. For example, 16 digits that begin with 622575 give a "CMB" credit card, but the
  // same number written with spaces is refused.
  const bank = /^\d{16,19}$/.test(cardNo) && banks.find(([digits]) => cardNo.startsWith(digits));
  if (!bank) throw new Refusal(1, '暂不支持该银行卡，请更换其他银行卡');
  return { bankCode: bank[1], cardType: bank[2] };
}

const savedCards = (call: Call<object>): Card[] => {
  const { id } = employeeOf(call);
  // Filters by owner, so the id of a colleague's card counts as not found when paying or deleting.
  return cards(call.serverState).filter(one => one.employeeId === id && one.isSaved);
};

/**
 * Leaves out the full card number. The app can recognise the card by the last four digits in
 * `storableCardNo`.
 */
const shown = ({ cardNo: _number, employeeId: _owner, isSaved: _saved, ...rest }: Card): CustomerBankCard =>
  rest;

/** Closes the other open payments of an order that has been paid, so that it can't be paid twice. */
function closeTransactions(serverState: ServerState, orderId: string): void {
  for (const transaction of transactions(serverState).values()) {
    // Paid and failed payments keep their state, so the app can still ask for their results.
    if (transaction.orderId === orderId && transaction.state === 'Open') transaction.state = 'Closed';
  }
}

function prePay(call: Call<PrePayRequest>): PrePayAnswer {
  const { body, serverState, employeeToken } = call;
  requireFields(body, 'orderId', 'bizType', 'tradeType', 'paymentChannelTab', 'payAmount');
  const order = payable(call, body.orderId, Number(body.payAmount));
  if (order.bizType === 'Flight') requireFields(body, 'scene');
  const payingCard = body.paymentChannelTab === 'Bill99' ? cardOf(call, body) : undefined;
  if (body.paymentChannelTab === 'Wechatpay') requireFields(body, 'appId');
  // Runs after the checks above, so a refused request leaves an earlier payment open. From here
  // on, the new payment is the only open one of this order.
  closeTransactions(serverState, order.id);
  const transaction: Transaction = {
    id: randomUUID(),
    prepayId: `wx${randomUUID().replaceAll('-', '')}`,
    nonceStr: randomUUID().slice(0, 8),
    orderId: order.id,
    amount: order.amount,
    employeeToken,
    state: 'Open',
    isResultKnown: false,
    card: payingCard,
  };
  transactions(serverState).set(transaction.id, transaction);
  const { id: transactionId, prepayId, nonceStr } = transaction;
  return { transactionId, prepayId, nonceStr, cardId: payingCard?.cardId };
}

/** Finds the saved card, or stores a new one. Then sends a verification code to the card holder. */
function cardOf(call: Call<object>, body: CardPrePayRequest & Partial<Card>): Card {
  const { serverState } = call;
  // Searches saved cards only. If a card was entered before but not saved, its details are
  // required again and stored as a second record.
  let found = savedCards(call).find(one => one.cardId === body.cardId);
  if (!found) {
    requireFields(body, 'cardNo', 'cardHolderName', 'cardHolderId', 'mobile', 'bank');
    const { bankCode, cardType } = bankOf(body.cardNo!);
    if (cardType === 'CreditCard') {
      requireFields(body, 'cvv2', 'expiredDate');
      // The month comes first, then two digits of the year: "0829" passes, "1329" doesn't.
      if (!/^(0[1-9]|1[0-2])\d\d$/.test(body.expiredDate!)) throw new Refusal(98, '卡有效期格式错误');
    }
    found = {
      cardId: randomUUID(),
      employeeId: employeeOf(call).id,
      cardNo: body.cardNo!,
      storableCardNo: body.cardNo!.slice(-4),
      bankCode,
      cardType,
      cardHolderId: body.cardHolderId,
      mobile: body.mobile,
      isSaved: false,
    };
    // Stored only after all checks, and still unsaved, so it stays out of the card list until
    // `smsPay` saves it.
    cards(serverState).push(found);
  }
  // `smsPay` spends the code with the same phone number and the same purpose, "Payment"; both must
  // match.
  sendSmsCode(serverState, found.mobile!, 'Payment');
  return found;
}

function smsPay(call: Call<SmsPayRequest>): void {
  const { body, serverState } = call;
  requireFields(body, 'cardId', 'prepayId', 'transactionId', 'validCode');
  const transaction = transactionOf(serverState, body.transactionId);
  const { card: payingCard, prepayId, state } = transaction;
  if (!payingCard || payingCard.cardId !== body.cardId || prepayId !== body.prepayId) {
    throw new Refusal(98, '支付信息有误，请重新获取验证码');
  }
  // The app repeats this request if the response was lost. The card must not be charged twice.
  if (state === 'Paid') return;
  if (state !== 'Open') throw new Refusal(1, '支付已失效，请重新获取验证码');
  // Must come before `settle`: if the code is refused, nothing has been paid and the payment stays
  // open.
  spendSmsCode(serverState, payingCard.mobile!, body.validCode, 'Payment');
  settle(call, transaction);
  // A card payment is known at once, so `getPaymentResult` skips the extra "PAYING".
  transaction.isResultKnown = true;
  // Can only turn the flag on. Paying with a saved card never removes it from the list.
  payingCard.isSaved ||= body.saveToUsual;
}

function settle(call: Call<object>, transaction: Transaction): void {
  const { employeeToken, orderId, amount } = transaction;
  // `pay` comes first: if it throws, the transaction stays "Open" instead of counting as paid.
  pay({ ...call, employeeToken }, orderId, amount, 'Personally');
  transaction.state = 'Paid';
}

function transactionOf(serverState: ServerState, id: string): Transaction {
  const transaction = transactions(serverState).get(id);
  if (!transaction) throw new Refusal(1, '支付交易不存在');
  return transaction;
}

function getPaymentResult(call: Call<PaymentResultQuery>): { status: PaymentResultStatus } {
  const { body, serverState } = call;
  requireFields(body, 'transactionId', 'orderId', 'bizType');
  const order = orderOf(call, body.orderId);
  const transaction = transactionOf(serverState, body.transactionId!);
  if (transaction.orderId !== order.id) throw new Refusal(1, '支付交易与订单不符');
  if (transaction.state === 'Closed') return { status: 'CLOSED' };
  if (transaction.state === 'Failed') return { status: 'PAID_FAIL' };
  // Read before the next line updates it. After a WeChat payment, the first request reads false,
  // sets true and answers "PAYING"; the second answers "PAID_SUCCESS". While the payment is open,
  // the flag stays false.
  const isKnown = transaction.isResultKnown;
  transaction.isResultKnown = transaction.state === 'Paid';
  return { status: isKnown ? 'PAID_SUCCESS' : 'PAYING' };
}

/** Signs a WeChat payment. The request contains the prepay id in `prepayid` or in `package`. */
function sign({ serverState, body, query }: Call<{ prepayid?: string; package?: string }>): string {
  if (query['merchantId'] !== wechatMerchant) throw new Refusal(1, '商户号有误');
  // "prepay_id=wx12" becomes "wx12". If both fields are missing, the id is undefined, matches no
  // payment and is refused below.
  const prepayId = body.prepayid ?? body.package?.replace('prepay_id=', '');
  const transaction = [...transactions(serverState).values()].find(one => one.prepayId === prepayId);
  if (transaction?.state !== 'Open') throw new Refusal(1, '支付已失效，请重新支付');
  return createHash('sha256').update(JSON.stringify(body)).digest('hex').toUpperCase();
}

/**
 * Offers the same groups for each order. The second group has no `channels`, so readers must
 * accept that. The merchant id is the one that `sign` expects in its query.
 */
function getPaymentChannels(call: Call): PaymentChannelGroup[] {
  requireFields(call.query, 'bizType', 'orderId');
  orderOf(call, call.query['orderId']);
  return [
    { channels: [{ channel: 'Wechatpay', name: '微信支付', merchantId: wechatMerchant }] },
    {},
    {
      channels: [
        { channel: 'Bill99', name: '银行卡快捷支付' },
        { channel: 'SmsPay', name: '短信支付' },
      ],
    },
  ];
}

export const paymentArea: Area = {
  open: {
    /**
     * For tests, because WeChat can't be reached from here: sets the result of a WeChat payment. Uses the
     * latest payment if the request has no prepay id.
     */
    '/__gateway/wechat': (call: Call<{ prepayId?: string; isPaid: boolean }>) => {
      const all = [...transactions(call.serverState).values()];
      const { prepayId, isPaid } = call.body;
      const transaction = prepayId ? all.find(one => one.prepayId === prepayId) : all.at(-1);
      if (transaction?.state !== 'Open') throw new Refusal(1, '该支付已关闭');
      // `settle` leaves `isResultKnown` false, which causes the one late "PAYING" in
      // `getPaymentResult`.
      if (isPaid) settle(call, transaction);
      else transaction.state = 'Failed';
    },
  },
  signedIn: {
    '/front/v1/payment/getPaymentChannels': getPaymentChannels,
    '/front/v1/payment/prePay': prePay,
    '/front/v1/payment/getPaymentResult': getPaymentResult,
    '/front/v1/payment/queryCardInfo': (call: Call<CardInfoQuery>): BankCardInfo => {
      requireFields(call.body, 'cardNo', 'paymentChannelTab');
      const { cardNo } = call.body;
      const saved = savedCards(call).find(one => one.cardNo === cardNo);
      // The message of this refusal isn't a text for the user but the id of the saved card.
      if (saved) throw new Refusal(8, saved.cardId);
      return { cardNo, ...bankOf(cardNo) };
    },
    '/front/v1/payment/smsPay': smsPay,
    '/front/v1/pay/wechat/sign': sign,
    '/front/v1/customer/bankcard/search': (call: Call) => savedCards(call).map(shown),
    '/front/v1/customer/bankcard/delete': (call: Call) => {
      const found = savedCards(call).find(one => one.cardId === call.query['id']);
      if (!found) throw new Refusal(1, '银行卡不存在');
      found.isSaved = false;
    },
  },
};
