import { OrderFlag } from '@app/core/constants';
import { sumOfYuan } from '@app/shared/format/money';
import type { TrainOrder, TrainOrderPassenger, TrainOrderTicketFee } from '../../order-records';

export interface TrainOrderFeeItem {
  /** Label of the fee, or the product code of an insurance if `isInsuranceCode` is set. */
  name: string;
  /** In yuan, for one ticket. Negative if the user gets this money back. */
  money: number;
  count: number;
  isInsuranceCode?: boolean;
}

type Rows = (fee: TrainOrderTicketFee, passenger: TrainOrderPassenger) => readonly Row[];
type Row = Omit<TrainOrderFeeItem, 'count'>;

const item = (name: string, money?: number | string | null): Row => ({ name, money: Number(money ?? 0) });
/**
 * Returns a refunded amount as a negative number. `0 - money` is used because `-money` would turn 0 into -0.
 */
const back = (money?: number | string): number => 0 - Number(money ?? 0);
const service = ({ serviceFee }: TrainOrderTicketFee): Row[] =>
  Number(serviceFee ?? 0) ? [item('系统使用费', serviceFee)] : [];
const insured = (
  { insurances = [] }: TrainOrderPassenger,
  moneyOf: (insurance: (typeof insurances)[number]) => number | string,
): Row[] =>
  insurances.map(insurance => ({
    ...item(insurance.insuranceProductCode, moneyOf(insurance)),
    isInsuranceCode: true,
  }));

/**
 * Returns a function that calculates the refunded amount of one insurance. `insuranceFee` is either the total
 * of all insurances or the amount for each of them. It is the total if the prices of the insurances add up to
 * it.
 */
function insuranceBack({ insuranceFee }: TrainOrderTicketFee, { insurances = [] }: TrainOrderPassenger) {
  const isWhole = sumOfYuan(...insurances.map(({ unitPrice }) => unitPrice)) === Number(insuranceFee ?? 0);
  return ({ unitPrice }: (typeof insurances)[number]) => back(isWhole ? unitPrice : insuranceFee);
}

const bookingRows: Rows = (fee, passenger) => [
  item('票面价', Math.abs(Number(fee.ticketFee ?? 0))),
  ...service(fee),
  ...insured(passenger, one => (one.insuranceStatus === 'Cancelled' ? 0 : one.unitPrice)),
  item('实际收取', fee.paymentAmount),
];

const refundRows: Rows = (fee, passenger) => [
  item('应退票款', back(fee.ticketFee)),
  item('退票手续费', fee.returnTicketFee),
  ...insured(passenger, insuranceBack(fee, passenger)),
  ...service(fee),
  item('实际退还', back(fee.paymentAmount)),
];

const changeRows: Rows = fee => [
  item('票面差价', fee.ticketFee),
  item('保险费', fee.insuranceFee),
  item('改签手续费', fee.changeTicketFee),
  ...service(fee),
  item('还需收取', fee.paymentAmount),
];

const rowsOf: Partial<Record<string, Rows>> = {
  [OrderFlag.change]: changeRows,
  [OrderFlag.return]: refundRows,
};

export interface PassengerFees {
  passenger: TrainOrderPassenger;
  items: TrainOrderFeeItem[];
}

/** The fees that the fee page shows: one list for each passenger, or a single list if all pay the same. */
export function feesOf({ orderFlag, allTicketsEqual, passengers = [] }: TrainOrder): PassengerFees[] {
  const prepare = rowsOf[orderFlag ?? ''] ?? bookingRows;
  return passengers.slice(0, allTicketsEqual ? 1 : undefined).map(passenger => ({
    passenger,
    items: prepare(passenger.ticketFee ?? ({} as TrainOrderTicketFee), passenger).map(row => ({
      ...row,
      count: row.isInsuranceCode && !allTicketsEqual ? 1 : passengers.length,
    })),
  }));
}
