import { PassengerType } from '@app/core/constants';
import { centsOf, sumOfYuan } from '@app/shared/format/money';
import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import type { FlightInsuranceProduct } from './booking-records';
import type { FlightListPageData } from './flight-records';
import type {
  ChangeSegment,
  FlightChangeApplyRequest,
  FlightChangeBalance,
  FlightChangeBalanceQuery,
  FlightOperationParams,
  FlightOrderPassenger,
} from './order-records';

/**
 * The page data of a ticket change: `changeOrderParams` has the old tickets, `flightRoutesInfo` the new
 * flight with the chosen cabin.
 */
export type ChangeContext = FlightListPageData & { changeOrderParams: FlightOperationParams };

/**
 * The fees of a ticket change for each passenger type, such as "adult", as the gateway sends them: it may leave
 * out amounts that are 0. `changeFeesOf` reads them.
 */
export type ChangeBalances = Partial<Record<string, Partial<FlightChangeBalance> | null>>;

const kinds = Object.values(PassengerType);

function newSegment(context: ChangeContext, flightsId?: string): ChangeSegment {
  const [trip] = context.flightRoutesInfo;
  return {
    bunkId: trip.bunk.id,
    flightsId: flightsId ?? '',
    flightId: trip.flightInfo.id,
    ignoreOverrunCheckForRecommendPrice: false,
  };
}

/**
 * Returns the id of one ticket for each passenger type. The gateway needs no more to calculate a change,
 * which costs the same for all passengers of a type.
 */
function ticketsByKind(
  passengers: readonly FlightOrderPassenger[],
  routeIndexs: readonly number[],
): Map<string, string> {
  return new Map(
    routeIndexs.flatMap(route =>
      passengers.map(
        ({ passengerType, flightOrderTicketBos }) =>
          [passengerType, flightOrderTicketBos[route].feeInfo.ticketId] as const,
      ),
    ),
  );
}

/** Returns the requests for the fees of a ticket change, one for each passenger type. */
export function changeBalanceQueries(context: ChangeContext): FlightChangeBalanceQuery[] {
  const { order, passengers, routeIndexs } = context.changeOrderParams;
  const tickets = ticketsByKind(passengers, routeIndexs);
  return kinds
    .filter(passengerType => tickets.has(passengerType))
    .map(passengerType => ({
      orderId: order.id,
      ticketId: tickets.get(passengerType)!,
      passengerType,
      segment: newSegment(context, context.flightsId),
    }));
}

export const changePassengerCounts = ({ changeOrderParams }: ChangeContext): Map<string, number> =>
  FlightFeeDetailUtils.getPassengerAmount(changeOrderParams.passengers);

const unsoldTexts: Partial<Record<string, string>> = {
  child: '该舱位不支持购买儿童票,请重新选择',
  infant: '该舱位不支持购买婴儿票,请重新选择',
};

/**
 * Returns a message for each passenger type, such as children, to which the new cabin isn't sold. Empty if it is
 * sold to all passengers.
 */
export const unsoldKindsText = (balances: ChangeBalances, counts: ReadonlyMap<string, number>): string =>
  [...counts.keys()]
    .filter(kind => !changeFeesOf(balances, kind))
    .map(kind => unsoldTexts[kind] ?? '该舱位不支持所选乘机人，请重新选择')
    .join('<br>');

/**
 * Returns the fees for one passenger of a type, or undefined if the new cabin isn't sold to that type.
 *
 * A record without amounts means the latter for children and infants. For adults, it is a free change: the list
 * of flights offers only cabins that have an adult fare.
 */
export function changeFeesOf(balances: ChangeBalances, kind: string): FlightChangeBalance | undefined {
  const balance = balances[kind];
  if (!balance || (kind !== 'adult' && !Object.keys(balance).length)) return undefined;
  return { ticketFee: 0, changeTicketFee: 0, serviceFee: 0, ...balance };
}

/** Returns the service fee of a ticket change, which is charged only on business trips. */
export function changeServiceFee(
  balances: ChangeBalances,
  counts: ReadonlyMap<string, number>,
  isOnBusiness: boolean,
): number {
  if (!isOnBusiness) return 0;
  return (
    [...counts].reduce((sum, [kind, count]) => sum + centsOf(balances[kind]?.serviceFee) * count, 0) / 100
  );
}

/** Returns what the whole ticket change costs, in yuan. */
export function changeTotal(
  balances: ChangeBalances,
  counts: ReadonlyMap<string, number>,
  insurances: readonly Pick<FlightInsuranceProduct, 'price'>[],
  isOnBusiness: boolean,
): number {
  const insurance = insurances.reduce((sum, product) => sum + centsOf(product.price), 0);
  const tickets = [...counts].reduce((sum, [kind, count]) => {
    const fees = changeFeesOf(balances, kind);
    if (!fees) return sum;
    return sum + (insurance + centsOf(fees.ticketFee) + centsOf(fees.changeTicketFee)) * count;
  }, 0);
  return sumOfYuan(tickets / 100, changeServiceFee(balances, counts, isOnBusiness));
}

export function changeRequest(
  context: ChangeContext,
  insurances: readonly Pick<FlightInsuranceProduct, 'code'>[],
  balances: ChangeBalances,
  operateSource: string,
): FlightChangeApplyRequest {
  const { order, passengers, reason, ticketIds } = context.changeOrderParams;
  const [adult, child, infant] = ['adult', 'child', 'infant'].map(kind => changeFeesOf(balances, kind));
  return {
    orderId: order.id,
    operateSource,
    changeReason: reason,
    changeTicketFee: adult?.changeTicketFee ?? 0,
    segment: newSegment(context, context.flightRoutesInfo[0].flightsId),
    ticketIds,
    insurances: insurances.map(({ code }) => ({
      insuranceCount: passengers.length,
      insuranceProductCode: code,
    })),
    ...(child && { childChangeTicketFee: child.changeTicketFee }),
    ...(infant && { infantChangeTicketFee: infant.changeTicketFee }),
  };
}
