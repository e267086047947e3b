/*
 * Supplies the demo orders for other services and answers the call for their detail page. Loading
 * the module registers the product with its seeds and status codes. A row of the table becomes a
 * seed whose `summary` describes the service and whose `product` holds the contact flag, payments
 * and invoice. `detail` later reads both from the order and adds the travellers.
 */
import type { OrderInvoice } from '../../src/app/invoice/records.ts';
import type {
  CommonOrderDetail,
  CommonOrderPayment,
} from '../../src/app/mine/orders/common-order/common-order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { codeOf, orderOf } from '../orders/orders.ts';
import { contactOf, travellersOf } from '../orders/people.ts';
import { registerProduct } from '../orders/products.ts';
import { at, seedOrders, ticketsOf } from '../orders/seeds.ts';
import { codedBy, paymentStatusOf } from '../orders/stages.ts';

/** The data that only the order's detail page shows. */
interface CommonProduct {
  /**
   * False for one demo order, whose detail then has no `contactInfo`.
   */
  hasContact: boolean;
  /**
   * Empty for an order that has no payment time.
   */
  payments: CommonOrderPayment[];
  invoice?: OrderInvoice;
}

/**
 * The demo orders for other services, such as a car from the airport. `seedOrders` explains the first
 * columns. After them come: amount | travellers | days from today, start and end time, city, name of the
 * service.
 */
const table = `
emp-lin-haiyue
260100842 Issued:ReturnApply 1 268 | 林知远 | 15 22:10 23:30 上海 浦东国际机场接机（商务七座）
260100518 Cancelled 12 198 | 林知远 | 5 22:40 23:50 重庆 江北国际机场接机（经济五座）
260100391 Issued 48 3280 | 林知远 周予安 | -40 09:00 17:30 苏州 金鸡湖会议中心场地租用（半日）
260100372 Issued 52 96 | 林知远 | -45 13:00 15:00 上海 机场贵宾休息室
260100365 Issued 55 12600 | 林知远 周予安 许念 江一白 阿依古丽·买买提 | -50 08:00 41:00 乌鲁木齐 丝绸之路经济带核心区装备制造业供需对接会参会服务（含会务注册、接送站与现场翻译）
emp-zhou-haiyue
260500230 UnPaid 0 450 | 周予安 | 21 10:00 11:00 成都 签证材料代办（加急）`;

/**
 * The one order with `payMode` set to `Personally`, two payments and an invoice. The id must match
 * a row of the table.
 */
const paidPrivately = '260100391';

const invoiceOf = (orderId: string): OrderInvoice => ({
  id: 'title-1',
  orderId,
  type: 'Corporation',
  titleType: 'Corporation',
  title: '海岳精密制造（苏州）有限公司',
  registrationNo: '91320594MA1XQ7K28D',
  email: 'zhiyuan.lin@haiyue.example',
  memo: '',
  status: 'Issued',
  filePaths: ['assets/imgs/logo.png', 'assets/imgs/rocket.png'],
});

function productOf(id: string, paidAt: string): CommonProduct {
  const hasContact = id !== '260100372';
  if (id !== paidPrivately) return { hasContact, payments: [{ paymentTime: paidAt }] };
  const deposit = { transNo: '4200002189202511066730', paymentChannel: 'Wechatpay', memo: '定金' };
  return {
    hasContact,
    payments: [
      { ...deposit, paymentTime: paidAt },
      { paymentChannel: 'OfflinePay', paymentTime: paidAt },
    ],
    invoice: invoiceOf(id),
  };
}

/**
 * A function, because the table counts its days from today: the dates are worked out anew at each
 * call.
 */
const seeds = () =>
  seedOrders<CommonProduct>('CommonOrder', table, {}, ([amount, people, text], { id, placedAt, paidAt }) => {
    // Spaces separate the travellers, so a name can't contain one.
    const names = people.split(' ');
    // Keeps five parts, so a service name with a space would lose its end. Both times count from
    // the same day: with `-50 08:00 41:00`, the service ends at 17:00 on the day after it starts.
    const [start, from, to, cityName, productName] = text.split(' ');
    const times = { departureDate: at(start, from), arrivalDate: at(start, to) };
    const travellers = names.map(travellerName => ({ travellerName }));
    // The payment is dated five minutes (300,000 ms) after the order was placed. The seed's own
    // `paidAt` only decides below whether the payments are kept.
    const product = productOf(id, clockAt(placedAt + 300_000));
    return {
      amount: Number(amount),
      units: ticketsOf(names, 1),
      summary: { commonOrder: { productName, cityName, ...times, travellers } },
      ...(id === paidPrivately && { payMode: 'Personally' as const }),
      product: paidAt ? product : { ...product, payments: [] },
    };
  });

// Ten stages share four codes, so the code alone can't tell `Failed` from `Cancelled`, or `UnPaid`
// from `Booking`.
registerProduct<CommonProduct>({
  bizType: 'CommonOrder',
  seeds,
  codeOf: codedBy({
    Booking: 'Submitted',
    Occupying: 'Submitted',
    Verifying: 'Submitted',
    UnPaid: 'Submitted',
    InApproval: 'Processing',
    Issuing: 'Processing',
    Issued: 'Finished',
    mixed: 'Finished',
    Failed: 'Cancelled',
    Cancelled: 'Cancelled',
  }),
});

/**
 * Refuses with code 98 if the query has no `id`, and with 2201 if the order's summary has no
 * `commonOrder`. The service's dates are cut to 16 characters, the length of "2026-01-31 09:30",
 * which drops the seconds.
 */
function detail(call: Call): CommonOrderDetail {
  requireFields(call.query, 'id');
  const order = orderOf<CommonProduct>(call, call.query['id'], 'CommonOrder');
  const { commonOrder: service } = order.summary;
  if (!service) throw new Refusal(2201, '订单不存在');
  const travellers = travellersOf(call.serverState, order);
  return {
    bigOrderNo: order.bigOrderNo,
    status: codeOf(order),
    paymentStatus: paymentStatusOf(order),
    payMode: order.payMode,
    paymentAmount: order.amount,
    payments: order.product.payments,
    productInfo: {
      productName: service.productName,
      travelCityName: service.cityName,
      departureDate: service.departureDate.slice(0, 16),
      arrivalDate: service.arrivalDate.slice(0, 16),
    },
    bookingInfo: { travelType: order.travelType, bookingDate: clockAt(order.placedAt) },
    travellers: travellers.map(({ name, ...traveller }) => ({ ...traveller, travellerName: name })),
    contactInfo: order.product.hasContact ? contactOf(travellers) : undefined,
    invoice: order.product.invoice,
  };
}

export const commonOrderOrdersArea: Area = {
  signedIn: { '/front/v1/commonOrder/getOrderDetail': detail },
};
