import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type {
  TrainOrder,
  TrainOrderPassenger,
  TrainOrderRoute,
  TrainOrderTicketFee,
} from '../../src/app/train/order-records.ts';
import { clockAt, timeOf } from '../clock.ts';
import type { NewOrder, Order } from '../orders/orders.ts';
import { codedBy } from '../orders/stages.ts';
import type { OrderUnit } from '../orders/stages.ts';
import { insurances } from '../resources/catalogue.ts';
import type { SeatClass } from './search.ts';
import { faresOf, timeText } from './timetable.ts';
import type { SimulatedTrainFailure, Trip } from './timetable.ts';

/** The train data of an order. */
export interface TrainProduct extends Pick<
  TrainOrder,
  'contactInfo' | 'invoice' | 'loginUsername' | 'manualOrder' | 'turnToManualBooking'
> {
  /** The app polls the result of the booking by this id until the seats are reserved. */
  tempId?: string;
  simulatedFailure?: SimulatedTrainFailure;
  /**
   * For tests: how many steps of the fee table to skip. Refunds and changes then cost as much as they would
   * closer to the departure.
   */
  passedSteps?: number;
  route: TrainOrderRoute & { ticketPrice: number; seatType: string };
  seats: SeatClass;
  /** Document and phone numbers are stored unmasked. Only responses mask them. */
  passengers: StoredPassenger[];
}

export interface StoredPassenger extends TrainOrderPassenger {
  id: string;
  docNo: string;
  mobile?: string;
  ticketFee: TrainOrderTicketFee;
  /** Whether the ticket can't be refunded or changed. */
  isFinal?: boolean;
  /** The fee that was charged for the refund of this ticket. */
  returnFee?: number;
}
export type TrainOrderRecord = Order<TrainProduct>;

export const bookingFee = 10;
export const trainInsurance = insurances.find(({ type }) => type === 'TrainAccident')!;

export function routeOf(trip: Trip, day: string, seatType: string): TrainProduct['route'] {
  const { train, from, to } = trip;
  const departs = timeOf(`${day} ${timeText(from.departure)}:00`);
  return {
    trainCode: train.trainNo,
    departureStationName: from.station.name,
    departureStationCode: from.station.code,
    arrivalStationName: to.station.name,
    arrivalStationCode: to.station.code,
    departureDateTime: clockAt(departs),
    arrivalDateTime: clockAt(departs + (to.arrival - from.departure) * 60_000),
    seatType,
    ticketPrice: faresOf(trip).find(fare => fare.seatType === seatType)!.price,
  };
}

/**
 * The carriage and seat of a passenger. `wish` is the seat that the user prefers, such as "1A". Tickets for a
 * sleeper or without a seat ignore it.
 */
export function seatNoOf(seatType: string, index: number, wish?: string): string {
  if (seatType === 'noSeat') return '05车无座';
  const carriage = { businessSeat: '01', firstSeat: '03', secondSeat: '07' }[seatType] ?? '12';
  if (seatType.endsWith('Sleeper'))
    return `${carriage}车${8 + index}号${['下铺', '中铺', '上铺'][index % 3]}`;
  const letter = wish?.slice(1) ?? 'ABCDF'[index % 5];
  return `${carriage}车${String(wish ? 5 + Number(wish[0]) : 11).padStart(2, '0')}${letter}号`;
}

export const insuranceOf = (code: string): NonNullable<TrainOrderPassenger['insurances']>[number] => ({
  insuranceProductCode: code,
  insuranceTypeCode: trainInsurance.type,
  unitPrice: trainInsurance.price,
  insuranceDescription: trainInsurance.description,
});

/** The train-specific fields of a new order. */
export function trainParts(
  product: TrainProduct,
  places: [departureCityName: string, arrivalCityName: string],
): Pick<NewOrder<TrainProduct>, 'bizType' | 'product' | 'summary' | 'units' | 'amount'> {
  const { route, passengers } = product;
  return {
    bizType: 'Train',
    product,
    amount: passengers.reduce((sum, { ticketFee }) => sum + ticketFee.paymentAmount, 0),
    units: passengers.map(({ id, passengerName }): OrderUnit => ({
      id,
      name: passengerName,
      leg: 0,
      state: 'Booked',
    })),
    summary: {
      train: {
        routes: [
          {
            departureCityName: places[0],
            arrivalCityName: places[1],
            departureDate: route.departureDateTime,
            arrivalDate: route.arrivalDateTime,
            departureStationName: route.departureStationName,
            arrivalStationName: route.arrivalStationName,
          },
        ],
        travellers: passengers.map(({ passengerName }) => ({ travellerName: passengerName })),
      },
    },
  };
}

export const trainStatus = codedBy({
  Booking: 'Submitted',
  Occupying: 'Occupying',
  Verifying: 'Submitted',
  UnPaid: 'Occupied',
  InApproval: 'WaitTicket',
  Issuing: 'Ticketing',
  Issued: 'TicketSuccess',
  mixed: 'Multiple',
  // "OccupyFailed" means that no seats could be reserved. Train orders fail for no other reason in this
  // gateway.
  Failed: 'OccupyFailed',
  Cancelled: 'Cancelled',
});

export function trainSheetOf({
  summary: { train },
  product,
}: Pick<TrainOrderRecord, 'summary' | 'product'>): Partial<AuthorizeSheet> {
  const leg = train?.routes[0];
  const violation = product.passengers.find(({ overrunInfo }) => overrunInfo)?.overrunInfo;
  return {
    travelDate: leg?.departureDate.slice(0, 10),
    orderDesc: `${leg?.departureCityName} - ${leg?.arrivalCityName} 火车票超标`,
    trainBo: {
      overrunWarningMsg: violation?.overrunWarningMsg,
      overrunReasonText: violation?.overrunReasonText,
    },
  };
}
