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

/** Abroad, people of other characters may share their pinyin. */
export const ticketNameIn = (
  { passengers }: Pick<IntFlightOrderDetail, 'passengers'>,
  passenger: IntFlightOrderPassenger,
): string => nameAmong(namedOf(passenger), passengers.map(namedOf));

export const isPassengerOperationBlocked = (
  { canReturnApply, canChangeApply }: Pick<IntFlightOrderPassenger, 'canReturnApply' | 'canChangeApply'>,
  type?: string,
): boolean => (type === TicketReturn && !canReturnApply) || (type === TicketChange && !canChangeApply);

/** Whether passengers have to apply one at a time: their tickets no longer stand alike. */
export const hasTicketsApart = ({ passengers }: Pick<IntFlightOrderDetail, 'passengers'>): boolean =>
  passengers
    .flatMap(({ tickets }) => (tickets ?? []).flatMap(({ segments }) => segments ?? []))
    .some(({ ticketStatus }) => ticketStatus !== 'Success');

/** How the ticket for a flight stands. One that no ticket names can be used. */
export function getSegmentTicketStatus(
  tickets: readonly IntFlightTicket[] | null | undefined,
  { segmentId }: Pick<IntFlightOrderSegment, 'segmentId'>,
): string {
  const states = (tickets ?? []).flatMap(
    ({ segments }) => segments?.find(({ orderSegmentId }) => orderSegmentId === segmentId) ?? [],
  );
  // A later ticket stands in place of an earlier one.
  return states.length ? (states.at(-1)!.ticketStatus ?? '') : 'Success';
}

/** Who was ticked on the page before. */
export const chosenPassengersOf = (
  order: Pick<IntFlightOrderDetail, 'passengers'> | undefined,
): IntFlightOrderPassenger[] => (order?.passengers ?? []).filter(({ isSelected }) => isSelected);

/** The trips of an order with the flights for which this passenger still holds a ticket, none of them chosen. */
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

/** What has been flown stands there as well, but can't be chosen any more. */
export const closeFlown = (
  routes: readonly IntFlightOrderRoute[],
  isFlown: (segment: IntFlightOrderSegment) => boolean,
): IntFlightOrderRoute[] =>
  routes.map(route => {
    const segments = (route.segments ?? []).map(segment =>
      isFlown(segment) ? { ...segment, isSelected: false, isDisabled: true } : segment,
    );
    const isDisabled = segments.every(segment => segment.isDisabled);
    return { ...route, segments, isDisabled, isSelected: route.isSelected && !isDisabled };
  });

/** What is left of a trip, or all of one that is over. */
export const leftOf = (route: IntFlightOrderRoute): IntFlightOrderRoute =>
  route.isDisabled ? route : { ...route, segments: route.segments?.filter(segment => !segment.isDisabled) };

/** A trip can't be flown without those before it: what is given back is always the end of the journey. */
export function toggleRoute(routes: readonly IntFlightOrderRoute[], index: number): IntFlightOrderRoute[] {
  const first = routes[index].isSelected ? index + 1 : index;
  return routes.map((route, position) => {
    const isSelected = position >= first;
    return { ...route, isSelected, segments: route.segments?.map(segment => ({ ...segment, isSelected })) };
  });
}

/** What is chosen, and whether a date is missing to change all of it. */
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

/** Whether a trip would begin before the day on which the one before it ends. Flights that aren't changed keep theirs. */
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

/** Whether the order, as it is now, still allows what was chosen on an older copy of it. */
export const isApplicationOpen = (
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

/** One entry for each product, with everybody who is insured by it. */
export function insuranceEntries(passengers: readonly IntFlightOrderPassenger[]): IntFlightInsuranceEntry[] {
  const entries = new Map<string, IntFlightInsuranceEntry>();
  for (const { surnameEn, givenNameEn, insurances } of passengers) {
    for (const insurance of insurances ?? []) {
      const code = insurance.insuranceProductCode;
      const entry = entries.get(code) ?? { ...insurance, passengerInfo: [] };
      const { insuranceCount } = insurance;
      entry.passengerInfo.push({ name: `${surnameEn}/${givenNameEn}`, insuranceCount });
      entries.set(code, entry);
    }
  }
  return [...entries.values()];
}

const feeItems = (fee: IntFlightTicketFee, count: number) => [
  { title: '票面价', price: sumOfYuan(fee.ticketFee, fee.customerReservedAmount, fee.addPrice), count },
  { title: '税费', price: fee.tax, count, isMinor: true },
  ...(fee.serviceFee > 0 ? [{ title: '系统使用费', price: fee.serviceFee, count, isMinor: true }] : []),
];

/** Orders whose fees stand with the tickets may have a record of zeros beside them. */
const hasFees = (fee: IntFlightTicketFee | undefined): fee is IntFlightTicketFee =>
  !!fee && feeItems(fee, 1).some(({ price }) => price);

/** What everybody pays is told by the first passenger; insurances are counted. */
export function buildOrderFeeDetails({
  passengers,
}: Pick<IntFlightOrderDetail, 'passengers'>): FeeDetailListData {
  const first = passengers.at(0);
  const fees = hasFees(first?.feeInfo)
    ? [first.feeInfo]
    : (first?.tickets ?? []).flatMap(({ feeInfo }) => feeInfo ?? []);
  const insurances = insuranceEntries(passengers).map(({ insuranceTypeCode, unitPrice, passengerInfo }) => ({
    title: insuranceTypeCode,
    titleIs: 'insuranceType' as const,
    price: unitPrice,
    count: passengerInfo.reduce((sum, { insuranceCount }) => sum + insuranceCount, 0),
    isMinor: true,
  }));
  return {
    title: '订单明细',
    list: [
      ...fees.map(fee => ({ items: feeItems(fee, passengers.length) })),
      ...(insurances.length ? [{ items: insurances }] : []),
    ],
  };
}

/** How the passenger's tickets for each trip stand, by the names of the orders' own states. One may be for all trips. */
export const ticketStates = (
  { tickets }: Pick<IntFlightOrderPassenger, 'tickets'>,
  routes: readonly IntFlightOrderRoute[],
): { status: string }[] =>
  routes.map(({ segments }) => {
    const states = (segments ?? []).map(segment => getSegmentTicketStatus(tickets, segment));
    return { status: states.find(state => state !== 'Success') ?? 'TicketSuccess' };
  });
