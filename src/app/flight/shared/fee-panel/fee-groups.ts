import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { FeeGroup, FeeRow } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { FlightInsuranceProduct } from '../booking-records';
import { type ChangeBalances, changeFeesOf, changeServiceFee } from '../change-fees';
import type { FlightFeeDetailItem, FlightRouteFeeDetail } from '../fees';
import type {
  FlightFeeInfo,
  FlightOrderDetail,
  FlightOrderPassenger,
  FlightOrderTicket,
} from '../order-records';

const kinds = [
  ['adult', '成人'],
  ['child', '儿童'],
  ['infant', '婴儿'],
] as const;

const headingOf = (route: number, routes: number) => (routes > 1 ? (route ? '返程' : '去程') : undefined);
const people = (count: number) => `${count}人`;
const bothWays = (isRoundTrip: boolean) => (isRoundTrip ? '(x2程)' : undefined);
const isNotZero = (row: FeeRow) => Number(row.amount) !== 0;

/** Returns one group of fees for each passenger type on each route. */
function routeGroups<Item>(
  routes: readonly Partial<Record<'adult' | 'child' | 'infant', Item>>[],
  rowsOf: (item: Item) => FeeRow[],
): FeeGroup[] {
  return routes.flatMap((route, index) =>
    kinds
      .filter(([kind]) => route[kind])
      .map(([kind, title], place) => ({
        heading: place ? undefined : headingOf(index, routes.length),
        title,
        rows: rowsOf(route[kind]!),
      })),
  );
}

const services = (rows: readonly FeeRow[]): FeeGroup[] => (rows.length ? [{ title: '增值服务', rows }] : []);

export interface FillOrderFees {
  details: readonly FlightRouteFeeDetail[];
  insurances: readonly Pick<FlightInsuranceProduct, 'insuranceType' | 'price'>[];
  /** The service fee of one passenger for each route. */
  serviceFees: readonly (number | string)[];
  isRoundTrip: boolean;
  /** Whether to list the fares printed on the tickets, and to subtract the government discount at the end. */
  isGpDiscountShown: boolean;
}

/** The fees in the booking form. */
export function fillOrderFeeGroups(fees: FillOrderFees): FeeGroup[] {
  const { details, isGpDiscountShown } = fees;
  const faceOf = (item: Pick<FlightFeeDetailItem, 'bunkPrice' | 'factBunkPrice'>) =>
    item.bunkPrice || item.factBunkPrice;
  const itemsOf = (route: FlightRouteFeeDetail | undefined) =>
    Object.values(route ?? {}).filter((item?: FlightFeeDetailItem) => !!item) as FlightFeeDetailItem[];
  const times = people(itemsOf(details[0]).reduce((sum, item) => sum + item.count, 0));
  const discount =
    details
      .flatMap(itemsOf)
      .reduce((sum, item) => sum + (centsOf(faceOf(item)) - centsOf(item.factBunkPrice)) * item.count, 0) /
    100;

  const tickets = routeGroups(details, ({ count, airportFee, oilFee, ...item }: FlightFeeDetailItem) => [
    {
      title: '机票价格',
      amount: isGpDiscountShown ? faceOf(item) : item.factBunkPrice,
      times: people(count),
    },
    ...[
      { title: '机场建设费', amount: airportFee, times: people(count) },
      { title: '燃油附加费', amount: oilFee, times: people(count) },
    ].filter(isNotZero),
  ]);
  return [
    ...tickets,
    ...services([
      ...[{ title: '系统使用费', amount: sumOfYuan(...fees.serviceFees), times }].filter(isNotZero),
      ...fees.insurances.map(({ insuranceType, price }) => ({
        title: insuranceType,
        titleIs: 'insuranceType' as const,
        amount: price ?? 0,
        times,
        note: bothWays(fees.isRoundTrip),
      })),
    ]),
    ...(isGpDiscountShown && discount
      ? [{ rows: [{ title: 'GP优惠金额', amount: discount, isDiscount: true }] }]
      : []),
  ];
}

/** Returns the fees of a ticket change, by passenger type. */
export function changeFeeGroups(
  balances: ChangeBalances,
  counts: ReadonlyMap<string, number>,
  insurances: readonly Pick<FlightInsuranceProduct, 'code' | 'price'>[],
  isOnBusiness: boolean,
): FeeGroup[] {
  const everybody = people([...counts.values()].reduce((sum, count) => sum + count, 0));
  const tickets = kinds.flatMap(([kind, title]) => {
    const fees = changeFeesOf(balances, kind);
    const times = people(counts.get(kind) ?? 0);
    return fees
      ? {
          title,
          rows: [
            { title: '机票差价', amount: fees.ticketFee, times },
            { title: '改签手续费', amount: fees.changeTicketFee, times },
          ],
        }
      : [];
  });
  return [
    ...tickets,
    ...services([
      ...[{ title: '系统使用费', amount: changeServiceFee(balances, counts, isOnBusiness) }].filter(
        isNotZero,
      ),
      ...insurances.map(({ code, price }) => ({
        title: code,
        titleIs: 'insuranceCode' as const,
        amount: price ?? 0,
        times: everybody,
      })),
    ]),
  ];
}

/** The fees of all passengers of one type on one route. */
function ticketRows(fees: readonly FlightFeeInfo[], flag: FlightOrderDetail['orderFlag']): FeeRow[] {
  const row = (title: string, amountOf: (fee: FlightFeeInfo) => number | undefined): FeeRow => {
    const amounts = fees.map(fee => Number(amountOf(fee) ?? 0));
    // Amounts that differ between the passengers are shown as a total.
    if (new Set(amounts).size > 1) return { title, amount: sumOfYuan(...amounts) };
    return { title, amount: amounts[0], times: people(fees.length) };
  };
  if (flag === 'Change') {
    const difference = row('票价补差', fee => sumOfYuan(fee.ticketFee, fee.airportFee, fee.oilFee));
    const changeFee = row('改签费', fee => fee.changeTicketFee);
    return [{ ...difference, hasCents: true }, ...[changeFee].filter(isNotZero)];
  }
  const others = [
    row('机场建设费', fee => fee.airportFee),
    row('燃油附加费', fee => fee.oilFee),
    ...(flag === 'Return' ? [row('退票费', fee => fee.returnTicketFee)] : []),
  ];
  return [row('票面价格', fee => fee.ticketFee), ...others.filter(isNotZero)];
}

/**
 * Returns the discount in the last row of the fee list. The rows above may list the fares that are printed on
 * the tickets, although the passengers have paid less.
 */
function discountOf({ passengers, routes, orderFlag, paymentAmount }: FlightOrderDetail): number {
  const reductions = routes.map(({ segments: [{ bunkPrice: fare }] }) =>
    Math.max(0, sumOfYuan(fare?.bunkPrice, -(fare?.factBunkPrice ?? 0))),
  );
  if (orderFlag === 'Change' || !sumOfYuan(...reductions)) return 0;
  if (orderFlag === 'Return') {
    // In a refund, `paymentAmount` is the money that the user gets back, so the discount can't be calculated
    // from it as for other orders below. Instead, the discounts of the single tickets are added up. Only
    // adults have one.
    const adults = passengers.filter(({ passengerType }) => passengerType.toLowerCase() === 'adult');
    const isPrinted = ({ feeInfo }: FlightOrderTicket, route: number) =>
      feeInfo.ticketFee > Number(routes[route].segments[0].bunkPrice?.factBunkPrice);
    return sumOfYuan(
      ...adults.flatMap(({ flightOrderTicketBos: tickets }) =>
        tickets.map((ticket, route) => (isPrinted(ticket, route) ? reductions[route] : 0)),
      ),
    );
  }
  const listed = passengers
    .flatMap(({ flightOrderTicketBos }) => flightOrderTicketBos)
    .flatMap(({ feeInfo: fee, insurance = [] }) => [
      ...[fee.ticketFee, fee.airportFee, fee.oilFee, fee.serviceFee],
      ...insurance.map(({ totalPrice, unitPrice }) => totalPrice ?? unitPrice),
    ]);
  return Math.max(0, sumOfYuan(...listed, -paymentAmount));
}

/**
 * Whether the fee list includes the insurance of this ticket. After a change or refund, it does so only if
 * the insurance was charged or refunded, too.
 */
function countsInsurance(
  flag: FlightOrderDetail['orderFlag'],
  { feeInfo: { insuranceFee } }: FlightOrderTicket,
): boolean {
  if (flag !== 'Change' && flag !== 'Return') return true;
  // For a refund, the gateway may leave out `insuranceFee` although the insurance was refunded. Only 0 means
  // that it wasn't.
  return insuranceFee == null ? flag === 'Return' : !!Number(insuranceFee);
}

/** The fees of an order, by passenger type. */
export function orderFeeGroups(order: FlightOrderDetail): FeeGroup[] {
  const { passengers, routes, orderFlag } = order;
  const isRoundTrip = routes.length === 2;
  const times = people(passengers.length);
  const note = bothWays(isRoundTrip);
  const ofKind = (kind: string) =>
    passengers.filter(passenger => passenger.passengerType.toLowerCase() === kind);
  const tickets = passengers[0]?.flightOrderTicketBos ?? [];
  const serviceFees = tickets.map(({ feeInfo }) => feeInfo.serviceFee);
  const isOneFee = new Set(serviceFees).size < 2;

  const fares = routeGroups(
    routes.map((_, route) => {
      const item = (travellers: readonly FlightOrderPassenger[]) =>
        travellers.length
          ? travellers.map(({ flightOrderTicketBos }) => flightOrderTicketBos[route].feeInfo)
          : undefined;
      return { adult: item(ofKind('adult')), child: item(ofKind('child')), infant: item(ofKind('infant')) };
    }),
    fees => ticketRows(fees, orderFlag),
  );

  // Some passengers may have no insurance, so each insurance counts the passengers who have it.
  const sold = new Map<string, { price: number; insured: Set<FlightOrderPassenger> }>();
  for (const passenger of passengers) {
    const insured = passenger.flightOrderTicketBos.filter(ticket => countsInsurance(orderFlag, ticket));
    for (const insurance of insured.flatMap(ticket => ticket.insurance ?? [])) {
      const { insuranceProductCode: code, totalPrice, unitPrice } = insurance;
      if (!sold.has(code)) sold.set(code, { price: totalPrice ?? unitPrice ?? 0, insured: new Set() });
      sold.get(code)!.insured.add(passenger);
    }
  }
  const discount = discountOf(order);
  const isGp = routes[0]?.segments[0].bunkPrice?.protocolCode === 'GP';
  return [
    ...fares,
    ...services([
      ...[...sold].map(([title, { price, insured }]) => ({
        title,
        titleIs: 'insuranceCode' as const,
        amount: price,
        times: people(insured.size),
        note,
      })),
      ...[
        isOneFee
          ? { title: '系统使用费', amount: serviceFees[0] ?? 0, times, note }
          : { title: '系统使用费', amount: sumOfYuan(...serviceFees), times },
      ].filter(isNotZero),
      ...(discount ? [{ title: `${isGp ? 'GP' : ''}优惠金额`, amount: discount, isDiscount: true }] : []),
    ]),
  ];
}
