/*
 * Builds the fee rows of a flight order and counts its passengers by age group. For the rows, the
 * order's flag selects a builder from a table, and the builder runs once for each ticket of the
 * first passenger, so the result has one list of rows per ticket. The passenger counts come from
 * stored types or from ages on the departure date, and both ways end in the same counting
 * function. Nothing here keeps state or changes its input.
 */
import { OrderFlag, PassengerAgeType } from '@app/core/constants';
import type { FlightOrderDetail, FlightOrderTicket } from '@app/flight/shared/order-records';
import { DateValue, dayjs } from '../dates/dayjs';
import { sumOfYuan } from '../money';

export interface FeeDetailRow {
  title: string;
  /** The fee for each passenger, in yuan. */
  fee: number;
  count: number;
  isInsurance?: boolean;
}

interface CountedPassenger {
  readonly passengerType: string;
  readonly birthday?: string | null;
}

interface CheckInStatus {
  readonly departureTimeOk?: boolean;
  readonly orderOk?: boolean;
  readonly airlineOk?: boolean;
  readonly timeOk?: boolean;
  readonly passengerOk?: boolean;
}

function getNormalOrderFeeDetail({ feeInfo, insurance }: FlightOrderTicket, count: number): FeeDetailRow[] {
  return [
    { title: '票面价', fee: feeInfo.ticketFee, count },
    { title: '系统使用费', fee: feeInfo.serviceFee, count },
    { title: '燃油费', fee: feeInfo.oilFee, count },
    { title: '机建费', fee: feeInfo.airportFee, count },
    ...(insurance ?? []).map(product => ({
      title: product.insuranceProductCode,
      fee: product.unitPrice,
      count,
      isInsurance: true,
    })),
  ];
}

function getChangeOrderFeeDetail({ feeInfo }: FlightOrderTicket, count: number): FeeDetailRow[] {
  // Fare, airport fee and fuel fee become a single row: 500.1 + 50 + 30.2 gives 580.3. Insurance
  // isn't listed for a changed order.
  const difference = sumOfYuan(feeInfo.ticketFee, feeInfo.airportFee, feeInfo.oilFee);
  return [
    { title: '票价补差', fee: difference, count },
    { title: '改签费', fee: feeInfo.changeTicketFee ?? 0, count },
    { title: '系统使用费', fee: feeInfo.serviceFee, count },
  ];
}

function getReturnOrderFeeDetail(ticket: FlightOrderTicket, count: number): FeeDetailRow[] {
  return [
    ...getNormalOrderFeeDetail(ticket, count),
    { title: '退票费', fee: ticket.feeInfo.returnTicketFee ?? 0, count },
  ];
}

const rowsByFlag: Readonly<Record<string, typeof getNormalOrderFeeDetail>> = {
  [OrderFlag.normal]: getNormalOrderFeeDetail,
  [OrderFlag.change]: getChangeOrderFeeDetail,
  [OrderFlag.return]: getReturnOrderFeeDetail,
};

function getSingleRouteFeeDetail(
  orderFlag: string,
  ticket: FlightOrderTicket,
  count: number,
): FeeDetailRow[] {
  // A flag without a builder gives no rows instead of an error.
  return rowsByFlag[orderFlag]?.(ticket, count) ?? [];
}

function getPassengerType(birthday: DateValue, date: DateValue): PassengerAgeType {
  // `diff` counts completed years, so the group changes on the birthday itself. Born on
  // 2010-06-02, a passenger is 11 and a child on 2022-06-01, but 12 and a teenager one day later.
  const age = dayjs(date).diff(birthday, 'year');
  if (age < 2) return PassengerAgeType.infant;
  if (age < 12) return PassengerAgeType.child;
  return age < 18 ? PassengerAgeType.teenager : PassengerAgeType.adult;
}

function countBy(types: readonly string[]): Map<string, number> {
  // A Map keeps insertion order, so the types come out in the order in which they first occur.
  const counts = new Map<string, number>();
  for (const type of types) counts.set(type, (counts.get(type) ?? 0) + 1);
  return counts;
}

export const FlightFeeDetailUtils = {
  getSingleRouteFeeDetail,
  getNormalOrderFeeDetail,
  getChangeOrderFeeDetail,
  getReturnOrderFeeDetail,
  getPassengerType,

  /**
   * Returns the fees of each route. Uses the tickets of the first passenger, as if all passengers paid the
   * same fees.
   */
  prepareDetailsParams(
    order: Pick<FlightOrderDetail, 'orderFlag' | 'passengers'> | null | undefined,
  ): FeeDetailRow[][] {
    const passengers = order?.passengers ?? [];
    // `order!` holds because the callback runs only if there is a first passenger, and so an
    // order. Null orders and orders without passengers or tickets give [].
    return (passengers[0]?.flightOrderTicketBos ?? []).map(ticket =>
      getSingleRouteFeeDetail(order!.orderFlag, ticket, passengers.length),
    );
  },

  getPassengerAmount(passengers: readonly CountedPassenger[]): Map<string, number> {
    return countBy(passengers.map(passenger => passenger.passengerType.toLowerCase()));
  },

  /**
   * Counts adults, children and infants by their age on the departure date. Without a date, counts the stored
   * passenger types.
   */
  getPassengerAmountWithDepartureDate(
    passengers: readonly CountedPassenger[],
    departureDate?: DateValue | null,
  ): Map<string, number> {
    // The keys keep their stored case here ('Adult'), while the keys counted with a date are lower
    // case ('adult'). Callers must look them up accordingly.
    if (!departureDate) return countBy(passengers.map(passenger => passenger.passengerType));
    return countBy(
      passengers.map(({ birthday, passengerType }) =>
        // A missing birthday would make the passenger an infant, so their stored type is used.
        (birthday ? getPassengerType(birthday, departureDate) : passengerType).toLowerCase(),
      ),
    );
  },

  checkCanHelpCheckIn(status: CheckInStatus | null | undefined): boolean {
    // A missing flag counts as false, and so does a missing status; `!!` turns the undefined of
    // those cases into a boolean.
    return !!(
      status?.departureTimeOk &&
      status.orderOk &&
      status.airlineOk &&
      status.timeOk &&
      status.passengerOk
    );
  },
};
