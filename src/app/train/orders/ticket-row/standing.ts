import type { TrainOrderPassenger } from '../../order-records';

/** Whoever takes any ticket may get one without a seat, also in a class that has them. */
export const isStanding = ({ seatNo }: Pick<TrainOrderPassenger, 'seatNo'>, seatType?: string): boolean =>
  seatType === 'noSeat' || !!seatNo?.includes('无座');
