import { isSameId } from '@app/core/navigation/same-id';
import type { FeeDetailListData } from '@app/flight/shared/fee-panel/fee-detail-list.component';
import { FlightOperateType } from '@app/policy/corp-product-policy.service';
import { dateText } from '@app/shared/format/dates/day-text';
import { sumOfYuan } from '@app/shared/format/money';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { nameAmong } from '@app/shared/format/names/namesakes';
import type {
  IntFlightChangeApplyRequest,
  IntFlightChangeSegment,
  IntFlightInsuranceEntry,
  IntFlightOrderDetail,
  IntFlightOrderPassenger,
  IntFlightOrderPolicy,
  IntFlightOrderRoute,
  IntFlightOrderSegment,
  IntFlightReturnApplyRequest,
  IntFlightTicket,
  IntFlightTicketFee,
} from '../../order-records';

const { TicketChange, TicketReturn } = FlightOperateType;

export const getOperationTitle = (type?: string): string =>
  ({ [TicketReturn]: '退票', [TicketChange]: '改签' })[type ?? ''] ?? '';

export function getOperationPolicyText(type?: string, policy?: IntFlightOrderPolicy): string {
  const texts = { [TicketReturn]: policy?.returnPolicyDesc, [TicketChange]: policy?.changePolicyDesc };
  return texts[type as FlightOperateType] ?? '';
}

const namedOf = (passenger: IntFlightOrderPassenger) => ({
  passengerName: NameUtils.getName(passenger, true) || passenger.passengerName,
  belongedDeptName: passenger.belongedDeptName,
  docNo: passenger.doc?.docNo,
});

/**
 * The passenger's Latin name. If another passenger of the order has the same name, the department or the
 * document number follows in brackets.
 */
export const ticketNameIn = (
  { passengers }: Pick<IntFlightOrderDetail, 'passengers'>,
  passenger: IntFlightOrderPassenger,
): string => nameAmong(namedOf(passenger), passengers.map(namedOf));

export const isPassengerOperationBlocked = (
  { canReturnApply, canChangeApply }: Pick<IntFlightOrderPassenger, 'canReturnApply' | 'canChangeApply'>,
  type?: string,
): boolean => (type === TicketReturn && !canReturnApply) || (type === TicketChange && !canChangeApply);

/** True if a ticket was refunded or changed. Each passenger then needs their own refund or change request. */
export const needsSeparateRequests = ({ passengers }: Pick<IntFlightOrderDetail, 'passengers'>): boolean =>
  passengers
    .flatMap(({ tickets }) => (tickets ?? []).flatMap(({ segments }) => segments ?? []))
    .some(({ ticketStatus }) => ticketStatus !== 'Success');

/** Status of the passenger's ticket for a flight. Undefined if the order contains no ticket for the flight. */
function statusOfTicket(
  tickets: readonly IntFlightTicket[] | null | undefined,
  { segmentId }: Pick<IntFlightOrderSegment, 'segmentId'>,
): string | undefined {
  const states = (tickets ?? []).flatMap(
    ({ segments }) => segments?.find(({ orderSegmentId }) => isSameId(orderSegmentId, segmentId)) ?? [],
  );
  // After a change there are several tickets for the flight; the last one is valid.
  return states.length ? (states.at(-1)!.ticketStatus ?? '') : undefined;
}

/**
 * Status of the passenger's ticket for a flight. If the order contains no ticket for the flight, returns
 * "Success", so that the user can still request a refund or change.
 */
export const getSegmentTicketStatus = (
  tickets: readonly IntFlightTicket[] | null | undefined,
  segment: Pick<IntFlightOrderSegment, 'segmentId'>,
): string => statusOfTicket(tickets, segment) ?? 'Success';

/** The passengers whom the user ticked for the refund or change. */
export const chosenPassengersOf = (
  order: Pick<IntFlightOrderDetail, 'passengers'> | undefined,
): IntFlightOrderPassenger[] => (order?.passengers ?? []).filter(({ isSelected }) => isSelected);

/** The flights for which the passenger has a valid ticket, grouped by route. None of them is ticked. */
export const eligibleRoutes = (
  routes: readonly IntFlightOrderRoute[],
  passenger?: Pick<IntFlightOrderPassenger, 'tickets'>,
): IntFlightOrderRoute[] =>
  routes.map(route => ({
    ...route,
    isSelected: false,
    segments: (route.segments ?? [])
      .filter(segment => getSegmentTicketStatus(passenger?.tickets, segment) === 'Success')
      .map(segment => ({ ...segment, isSelected: false, changeDate: undefined })),
  }));

/**
 * Ticks or unticks a route for a refund. All later routes are ticked, too, because a passenger can't skip a
 * route and fly the next one.
 */
export function toggleRoute(routes: readonly IntFlightOrderRoute[], index: number): IntFlightOrderRoute[] {
  const first = routes[index].isSelected ? index + 1 : index;
  return routes.map((route, position) => {
    const isSelected = position >= first;
    return { ...route, isSelected, segments: route.segments?.map(segment => ({ ...segment, isSelected })) };
  });
}

/**
 * Returns the flights that the user has ticked for a change, with their new dates. `status` is true if the
 * user still has to choose the new date of one of them.
 */
export function collectSelectedSegments(routes: readonly IntFlightOrderRoute[]): {
  segments: IntFlightChangeSegment[];
  status: boolean;
} {
  const segments = routes
    .flatMap(route => route.segments ?? [])
    .filter(({ isSelected, segmentId }) => isSelected && segmentId)
    .map(({ changeDate = '', segmentId }) => ({ changeDate, segmentId }));
  return { segments, status: segments.some(({ changeDate }) => !changeDate) };
}

/** True if, after the change, a route would start before the previous one has ended. */
export function isOutOfOrder(routes: readonly IntFlightOrderRoute[]): boolean {
  const trips = routes
    .map(({ segments }) =>
      (segments ?? []).map(({ isSelected, changeDate, departure }) =>
        isSelected && changeDate ? changeDate : dateText(departure.dateTime),
      ),
    )
    .filter(({ length }) => length);
  return trips.some((days, index) => index > 0 && days[0] < trips[index - 1].at(-1)!);
}

export const buildReturnApplyRequest = (
  orderId: string,
  passengerIds: string[],
  returnReason: string,
  segmentIds: string[],
  voluntary = true,
): IntFlightReturnApplyRequest => ({ orderId, passengerIds, returnReason, segmentIds, voluntary });

export const buildChangeApplyRequest = (
  orderId: string,
  passengerIds: string[],
  changeReason: string,
  segments: IntFlightChangeSegment[],
  changeRequirement: string,
): IntFlightChangeApplyRequest => ({ orderId, passengerIds, changeReason, segments, changeRequirement });

/** Checks the order after it was loaded again: true if it still allows the chosen refund or change. */
export const isRequestPossible = (
  { passengers }: Pick<IntFlightOrderDetail, 'passengers'>,
  type: string,
  passengerIds: readonly string[],
  segmentIds: readonly string[],
): boolean =>
  passengerIds.every(id => {
    const passenger = passengers.find(({ passengerId }) => passengerId === id);
    return (
      !!passenger &&
      !isPassengerOperationBlocked(passenger, type) &&
      segmentIds.every(segmentId => getSegmentTicketStatus(passenger.tickets, { segmentId }) === 'Success')
    );
  });

/**
 * Lists the insurances of an order. If several passengers have the same insurance, it is listed once, with
 * the names of all of them.
 */
export function insuranceEntries(passengers: readonly IntFlightOrderPassenger[]): IntFlightInsuranceEntry[] {
  const entries = new Map<string, IntFlightInsuranceEntry>();
  for (const passenger of passengers) {
    const { passengerName: name } = namedOf(passenger);
    for (const insurance of passenger.insurances ?? []) {
      const code = insurance.insuranceProductCode;
      const entry = entries.get(code) ?? { ...insurance, passengerInfo: [] };
      const { insuranceCount } = insurance;
      entry.passengerInfo.push({ name, insuranceCount });
      entries.set(code, entry);
    }
  }
  return [...entries.values()];
}

/** For fees that are less important than the ticket price. */
const plainColors = { priceColor: 'mvr-text', countColor: 'mvr-text' };

const feeItems = (fee: IntFlightTicketFee, count: number) => [
  { title: '票面价', price: sumOfYuan(fee.ticketFee, fee.customerReservedAmount, fee.addPrice), count },
  { title: '税费', price: fee.tax, count, ...plainColors },
  ...(fee.serviceFee > 0 ? [{ title: '系统使用费', price: fee.serviceFee, count, ...plainColors }] : []),
];

const hasFees = (fee: IntFlightTicketFee | undefined): fee is IntFlightTicketFee =>
  !!fee && feeItems(fee, 1).some(({ price }) => price);

/**
 * The rows of the fee list. All passengers pay the same, so the ticket fees come from the first one.
 * Insurances are added up.
 */
export function buildOrderFeeDetails({
  passengers,
}: Pick<IntFlightOrderDetail, 'passengers'>): FeeDetailListData {
  const first = passengers.at(0);
  // All passengers pay the same, so only the fees of the first one are listed. Some orders have no fees for
  // the passenger as a whole, but only for each of their tickets.
  const fees = hasFees(first?.feeInfo)
    ? [first.feeInfo]
    : (first?.tickets ?? []).flatMap(({ feeInfo }) => feeInfo ?? []);
  const insurances = insuranceEntries(passengers).map(({ insuranceTypeCode, unitPrice, passengerInfo }) => ({
    title: insuranceTypeCode,
    titleIs: 'insuranceType' as const,
    price: unitPrice,
    count: passengerInfo.reduce((sum, { insuranceCount }) => sum + insuranceCount, 0),
    ...plainColors,
  }));
  return {
    title: '订单明细',
    list: [
      ...fees.map(fee => ({ items: feeItems(fee, passengers.length) })),
      ...(insurances.length ? [{ items: insurances }] : []),
    ],
  };
}

/**
 * Returns one status for each route: "TicketSuccess" if the passenger can use the tickets for all its
 * flights, otherwise the status of the first ticket that can't be used. Undefined if there is no ticket.
 */
export const ticketStates = (
  { tickets }: Pick<IntFlightOrderPassenger, 'tickets'>,
  routes: readonly IntFlightOrderRoute[],
): { status?: string }[] =>
  routes.map(({ segments }) => {
    const states = (segments ?? []).flatMap(segment => statusOfTicket(tickets, segment) ?? []);
    return {
      status: states.find(state => state !== 'Success') ?? (states.length ? 'TicketSuccess' : undefined),
    };
  });
