import type { TrainOrderPassenger } from '../../order-records';

/**
 * True for a ticket without a seat (无座). The seat class alone doesn't show this, because passengers who
 * accept such tickets can get one in any class.
 */
export const isStanding = ({ seatNo }: Pick<TrainOrderPassenger, 'seatNo'>, seatType?: string): boolean =>
  seatType === 'noSeat' || !!seatNo?.includes('无座');
