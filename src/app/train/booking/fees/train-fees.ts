import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { FeeDetailItem } from '@app/shared/ui/fee-detail/fee-detail.component';
import type { TrainInsuranceProduct, TrainOperationFeeInfo } from '../../booking-records';

const times = (yuan: number, count: number) => (centsOf(yuan) * count) / 100;

/** Total price of a new booking: the price for one passenger times the number of passengers. */
export const countTotalFee = (
  ticketPrice: number,
  serviceFee: number,
  insurancePrice: number,
  count: number,
): number => times(sumOfYuan(ticketPrice, serviceFee, insurancePrice), count);

/**
 * Calculates what the user pays or gets back for a ticket change. `delta` is the price difference between the
 * old and the new ticket, for one passenger. `estimateReturn` is the total of price differences and fees, for
 * all passengers: the user gets it back if `isHighToLow` is true, and otherwise pays it. The handling fee
 * (`fee`) is charged only if the new ticket is cheaper.
 */
export function countEstimateFee(
  info: TrainOperationFeeInfo,
  heldPrice: number,
  newPrice: number,
  count: number,
): TrainOperationFeeInfo {
  // The gateway may leave out a fee that isn't charged.
  const { fee = 0, serviceFee = 0 } = info;
  const difference = sumOfYuan(heldPrice, -newPrice);
  const delta = Math.abs(difference);
  const isCheaper = difference > 0;
  const each = isCheaper ? sumOfYuan(difference, -serviceFee, -fee) : -sumOfYuan(delta, serviceFee);
  const isHighToLow = isCheaper && each >= 0;
  return {
    ...info,
    fee,
    serviceFee,
    delta,
    isHighToLow,
    estimateReturn: Math.abs(times(each, count)),
    moneyDesc: isHighToLow ? '预计退还金额' : '应付金额',
  };
}

export const changeFeeRows = (
  { delta = 0, serviceFee, fee, description }: TrainOperationFeeInfo,
  count: number,
): FeeDetailItem[] => [
  { title: '车票差价', fee: delta, count },
  { title: '系统使用费', fee: serviceFee, count },
  { title: '预估手续费', fee, count, description },
];

export const bookingFeeRows = (
  ticketPrice: number,
  serviceFee: number,
  insurances: readonly TrainInsuranceProduct[],
  count: number,
): FeeDetailItem[] => [
  { title: '票面价', fee: ticketPrice, count },
  { title: '系统使用费', fee: serviceFee, count },
  ...insurances.map(({ code, price }) => ({
    title: code,
    fee: Number(price ?? 0),
    count,
    isInsurance: true,
  })),
];
