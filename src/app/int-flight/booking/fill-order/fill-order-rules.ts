import { MissingFields } from '@app/booking/missing-fields';
import type { WantedTrip } from '@app/booking/order-fingerprint';
import { PassengerTypeValues } from '@app/core/constants/documents';
import type { FeeDetailListData } from '@app/flight/shared/fee-panel/fee-detail-list.component';
import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { CommonFlightPassenger } from '../../booking-records';
import type { IntFlightOffer, IntFlightPrice } from '../../search-records';

/** Price of the outbound and the return trip together, for one adult. */
export const priceOfOne = (offers: readonly IntFlightOffer[]): IntFlightPrice => ({
  ticketFee: sumOfYuan(...offers.map(({ price }) => price.adultPrice.ticketFee)),
  taxFee: sumOfYuan(...offers.map(({ price }) => price.adultPrice.taxFee)),
});

/** Service fee for one passenger: `fee` is charged for each flight. */
export const serviceFeeOfOne = (fee: number, offers: readonly Pick<IntFlightOffer, 'route'>[]): number =>
  (centsOf(fee) * offers.flatMap(({ route }) => route.segments).length) / 100;

export const totalOf = ({ ticketFee, taxFee }: IntFlightPrice, serviceFee: number, count: number): number =>
  (centsOf(sumOfYuan(ticketFee, taxFee, serviceFee)) * count) / 100;

/**
 * Returns the price in a response of the gateway. Undefined if it has no fare, because the price is then
 * unknown. If only the tax is missing, the one that the page shows stays: without it, the total would fall.
 */
export const priceIn = (
  answer: { adultPrice?: Partial<IntFlightPrice> } | null,
  shown: IntFlightPrice,
): IntFlightPrice | undefined => {
  const { ticketFee, taxFee } = answer?.adultPrice ?? {};
  return ticketFee ? { ticketFee, taxFee: taxFee || shown.taxFee } : undefined;
};

/** How much the price for one adult has risen; negative if it has fallen. */
export const riseOf = (now: IntFlightPrice, shown: IntFlightPrice): number =>
  sumOfYuan(now.ticketFee, now.taxFee, -shown.ticketFee, -shown.taxFee);

/** A chosen flight offer. The return trip has no price if the outbound one contains the price of both. */
export type ChosenOffer = Omit<IntFlightOffer, 'price'> & Partial<Pick<IntFlightOffer, 'price'>>;

/**
 * Returns the chosen offers with a new price. It is the price of the outbound and the return trip together,
 * so the first offer gets it and the second has none.
 */
export const withPrice = (offers: readonly ChosenOffer[], adultPrice: IntFlightPrice): ChosenOffer[] =>
  offers.map((offer, trip) => ({ ...offer, price: trip ? undefined : { adultPrice } }));

export const buildFeeDetails = (
  ticketFee: number,
  taxFee: number,
  serviceFee: number,
  count: number,
): FeeDetailListData => ({
  title: '订单明细',
  list: [
    {
      items: [
        { title: '票面价', price: ticketFee, count },
        { title: '税费', price: taxFee, count },
      ],
    },
    ...(serviceFee
      ? [{ title: '增值服务', items: [{ title: '系统使用费', price: serviceFee, count }] }]
      : []),
  ],
});

const sections = ['people', 'voucher', 'contact', 'rules'] as const;
export type FillOrderSection = (typeof sections)[number];

/**
 * The errors of the booking form: each has a message, and the section to which the page scrolls. The page
 * shows the messages in this order.
 */
export const fillOrderErrors = new MissingFields(sections, {
  notAdult: ['当前仅支持成人订票', 'people'],
  people: ['乘客信息', 'people'],
  delivery: ['配送信息', 'voucher'],
  contact: ['联系人信息', 'contact'],
  customField: ['请填写自定义信息', 'contact'],
  rules: ['查看并接受协议', 'rules'],
  sameDocs: ['不同乘客不能使用相同证件', 'people'],
});

export function missingPeople(passengers: readonly CommonFlightPassenger[]) {
  const numbers = passengers.map(({ doc }) => `${doc?.docType}${doc?.docNo}`);
  return {
    notAdult: passengers.some(({ passengerType }) => passengerType !== PassengerTypeValues.adult),
    people: !passengers.length,
    sameDocs: new Set(numbers).size < numbers.length,
  };
}

/**
 * Returns the flight numbers and dates of the booking. If the response to an order gets lost, the app finds
 * the order in the order list by these values and the passengers' names.
 */
export const tripOf = (offers: readonly Pick<IntFlightOffer, 'route'>[]): WantedTrip => ({
  flight: {
    routes: offers
      .flatMap(({ route }) => route.segments)
      .map(({ flightNo, departure }) => ({ flightNo, departureDate: departure.date })),
  },
});
