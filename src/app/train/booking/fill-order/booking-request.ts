import type { OrderFingerprint } from '@app/booking/order-fingerprint';
import { DefaultTrainRule } from '@app/core/constants';
import type { TrainChangeRequest, TrainRouteRequest } from '../../booking-records';
import type { TrainSearchContext } from '../../search-records';
import { seatRowsOf } from '../seats/seat-wishes';

/** The chosen train and seat class, in the form that the booking request needs. */
export const getRouteInfo = ({ trainInfo, ticketInfo, queryId }: TrainSearchContext): TrainRouteRequest => ({
  fromStation: trainInfo?.fromStationCode ?? '',
  toStation: trainInfo?.toStationCode ?? '',
  queryId,
  routeClass: 'GO',
  seatType: ticketInfo?.seatType ?? '',
  trainNo: trainInfo?.trainNo ?? '',
});

/** The passengers whose tickets the user is changing. */
export const changedPassengersOf = ({ order }: TrainSearchContext) =>
  order?.passengers?.filter(({ isSelected }) => isSelected) ?? [];

export const changeRequestOf = (
  context: TrainSearchContext,
  feeKey: string,
  chooseSeats: string[],
): TrainChangeRequest => ({
  orderId: context.order?.id ?? '',
  chooseSeats,
  feeKey,
  passengerIds: changedPassengersOf(context).flatMap(({ id }) => id ?? []),
  route: getRouteInfo(context),
});

/**
 * Returns the train and the passengers' names of an order. If the response to the order gets lost, the app
 * finds the order in the order list by them.
 */
export const fingerprintOf = (
  { trainInfo, trainDate }: TrainSearchContext,
  people: readonly { passengerName?: string }[],
): OrderFingerprint => ({
  trip: {
    train: {
      routes: [
        {
          departureStationName: trainInfo?.fromStation ?? '',
          arrivalStationName: trainInfo?.toStation ?? '',
          departureDate: `${trainDate} ${trainInfo?.fromTime}`,
        },
      ],
    },
  },
  people: people.map(({ passengerName }) => [passengerName]),
});

/** How many seconds the app waits for the railways to find seats for an order. */
export const getWaitTime = ({ trainRule }: TrainSearchContext): number =>
  trainRule?.occupySeatRule?.currentOccupyingWaitTime ||
  DefaultTrainRule.occupySeatRule.currentOccupyingWaitTime;

/**
 * True if the user can choose seats: on high-speed trains (classes "GD", "D" and "C"), and only in seat
 * classes that have a seat layout.
 */
export const canChooseSeats = ({ trainInfo, ticketInfo }: TrainSearchContext): boolean =>
  /D|^C$/.test(trainInfo?.trainClass ?? '') && seatRowsOf(ticketInfo?.seatType, 1).length > 0;
