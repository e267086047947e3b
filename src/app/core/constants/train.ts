import type { ValueOf } from './value-of';

export const TrainSaleFlag = { normal: '0', change: '1', unSale: '2', temporary: '3', stop: '4' } as const;
export type TrainSaleFlag = ValueOf<typeof TrainSaleFlag>;

export interface TrainSeatCell {
  row: number;
  name: string;
  canSelect: boolean;
  isSelected: boolean;
}

const seatRow = (...names: string[]): readonly Readonly<TrainSeatCell>[] =>
  names.map(name => ({ row: 1, name, canSelect: name !== '窗' && name !== '过道', isSelected: false }));

/** Seats in one row of each seat class. The values are shared: copy them before selecting a seat. */
export const TrainSeatLayouts = {
  specialSeat: seatRow('窗', 'A', 'C', '过道', 'F', '窗'),
  businessSeat: seatRow('窗', 'A', 'C', '过道', 'F', '窗'),
  firstSeat: seatRow('窗', 'A', 'C', '过道', 'D', 'F', '窗'),
  secondSeat: seatRow('窗', 'A', 'B', 'C', '过道', 'D', 'F', '窗'),
};

/**
 * Used until the gateway's booking and refund times have loaded. Deadlines are in minutes before departure.
 */
export const DefaultTrainRule = {
  bookingRule: { deadline: 30, startTime: '06:00:00', endTime: '23:00:00' },
  refundRule: { deadline: 30, startTime: '06:00:00', endTime: '23:00:00' },
  endorseRule: {
    endorseDeadline: 30,
    changeArrivalDeadline: 30,
    startTime: '06:00:00',
    endTime: '23:00:00',
  },
  paymentRule: { limitTime: 30, payDeadLineInLimitTime: 8, payDeadLineOutLimitTime: 30 },
  searchRule: { searchDayLimit: 30, canSearchNotForSale: true },
  occupySeatRule: { defaultOccupyingWaitTime: 30, currentOccupyingWaitTime: 30 },
};
