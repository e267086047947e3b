import type { OrderFingerprint } from '@app/booking/order-fingerprint';
import { DefaultTrainRule } from '@app/core/constants';
import type { TrainChangeRequest, TrainRouteRequest } from '../../booking-records';
import type { TrainSearchContext } from '../../search-records';
import { seatRowsOf } from '../seats/seat-wishes';

/** The chosen train and class, as the booking request identifies them. */
export const getRouteInfo = ({ trainInfo, ticketInfo, queryId }: TrainSearchContext): TrainRouteRequest => ({
  fromStation: trainInfo?.fromStationCode ?? '',
  toStation: trainInfo?.toStationCode ?? '',
  queryId,
  routeClass: 'GO',
  seatType: ticketInfo?.seatType ?? '',
  trainNo: trainInfo?.trainNo ?? '',
});

/** The passengers of the order whose tickets are changed. */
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

/** Trip and names of a train order, by which a duplicate is recognised. */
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

/** How many seconds an order may wait for its seats. */
export const getWaitTime = ({ trainRule }: TrainSearchContext): number =>
  trainRule?.occupySeatRule?.currentOccupyingWaitTime ||
  DefaultTrainRule.occupySeatRule.currentOccupyingWaitTime;

/** True for high-speed trains, in classes with seats: sleepers and standing tickets have none to choose. */
export const canChooseSeats = ({ trainInfo, ticketInfo }: TrainSearchContext): boolean =>
  /D|^C$/.test(trainInfo?.trainClass ?? '') && seatRowsOf(ticketInfo?.seatType, 1).length > 0;
