import type { TrainOrderPassenger } from '../../order-records';

/** True for a ticket without a seat. Passengers who accept such tickets can get one in any seat class. */
export const isStanding = ({ seatNo }: Pick<TrainOrderPassenger, 'seatNo'>, seatType?: string): boolean =>
  seatType === 'noSeat' || !!seatNo?.includes('无座');
