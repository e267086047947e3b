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

/**
 * The seats of one row, from window to window, for each seat class. All pages share these objects, so copy
 * them before you mark a seat as selected.
 */
export const TrainSeatLayouts = {
  specialSeat: seatRow('窗', 'A', 'C', '过道', 'F', '窗'),
  businessSeat: seatRow('窗', 'A', 'C', '过道', 'F', '窗'),
  firstSeat: seatRow('窗', 'A', 'C', '过道', 'D', 'F', '窗'),
  secondSeat: seatRow('窗', 'A', 'B', 'C', '过道', 'D', 'F', '窗'),
};

/**
 * Rules for train tickets, until the gateway's own have loaded. `deadline`, `endorseDeadline` and `limitTime`
 * are minutes before the train's departure.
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
