import { sumOfYuan, yuanText } from '@app/shared/format/money';
import { dateText } from '@app/shared/format/dates/day-text';
import type { Amount, HotelOrder, HotelReturnFee, HotelTrusteeChargeType } from '../../order-records';

export interface FeeLine {
  title: string;
  amount: string;
}
export interface RefundFeeGroup {
  date: string;
  lines: FeeLine[];
  total: number;
}

const sumOf = <T>(items: readonly T[], amountOf: (item: T) => Amount | undefined): number =>
  sumOfYuan(...items.map(amountOf));

/**
 * Returns the amount `name` from the order's `fee` record. As long as the gateway has not filled in this
 * record, returns the order's `paymentAmount` instead.
 */
export function feeOf(
  { fee, paymentAmount }: Pick<HotelOrder, 'fee' | 'paymentAmount'>,
  name: 'paymentAmount' | 'totalBookFee',
): Amount {
  const amount = fee?.[name] ?? 0;
  return Number(amount) ? amount : paymentAmount;
}

/**
 * Shows how the trustee fee (托管费) was calculated, such as "￥15 x 2". The travel agency takes this fee for
 * rooms at a price that the organisation has agreed with the hotel.
 */
function trusteeText(
  type: HotelTrusteeChargeType | undefined,
  fee: Amount | undefined,
  roomFee: Amount | undefined,
  times: number | string,
  total: number,
): string {
  if (type === 'Percentage') return `${yuanText(roomFee ?? 0)} x ${fee || 0}%`;
  return type === 'RoomNights' ? `${yuanText(fee || 0)} x ${times}` : yuanText(total);
}

function bookingFeeLine({ guests = [], days, fee }: HotelOrder): FeeLine | undefined {
  const info = guests[0]?.feeInfo;
  if (Number(info?.bookTrusteeFee ?? 0)) {
    const { configBookTrusteeChargeType: type, configBookTrusteeFee } = info!;
    const times = `${guests.length} x ${days}`;
    const total = sumOf(guests, guest => guest.feeInfo?.bookTrusteeFee);
    const amount = trusteeText(type, configBookTrusteeFee, fee?.bookRoomFee, times, total);
    return { title: '托管费', amount };
  }
  const fees = [
    ['代购费', Number(info?.purchaseAgentFee ?? 0)],
    ['系统使用费', Number(info?.bookServiceFee ?? 0)],
  ] as const;
  const [title, amount] = fees.find(([, charged]) => charged > 0) ?? [];
  if (!title || !amount || !days) return undefined;
  return { title, amount: `${yuanText(amount / days)} x ${guests.length * days}间夜` };
}

/** The price list of an order: one line for each date, then the booking fee. */
export function bookingLinesOf(order: HotelOrder): FeeLine[] {
  const { guests = [] } = order;
  const nights = new Map<string, Amount>();
  for (const { begin, roomFee } of guests.flatMap(guest => guest.dayInfos ?? [])) {
    if (!nights.has(begin)) nights.set(begin, roomFee ?? 0);
  }
  const lines = [...nights]
    .sort(([one], [next]) => (one < next ? -1 : 1))
    .map(([begin, roomFee]) => ({
      title: `${dateText(begin, 'MMMDo')} 房费`,
      amount: `${yuanText(roomFee)} x ${guests.length}`,
    }));
  return [...lines, bookingFeeLine(order) ?? []].flat();
}

function refundGroupOf(fees: readonly HotelReturnFee[], isContractPrice: boolean): RefundFeeGroup {
  const nights = new Map<string, { roomFee: number; count: number }>();
  for (const { begin, roomFee } of fees.flatMap(fee => fee.returnDays ?? [])) {
    const night = nights.get(begin);
    if (night) night.count++;
    else nights.set(begin, { roomFee: Math.abs(Number(roomFee ?? 0)), count: 1 });
  }
  const days = [...nights].sort(([one], [next]) => (one < next ? -1 : 1));
  const roomNight = days.reduce((sum, [, { count }]) => sum + count, 0);
  const returnedRoomDayFee = sumOf(days, ([, { roomFee, count }]) => roomFee * count);
  const serviceFee = sumOf(fees, fee => fee.returnedServiceFee);
  const handlingFee = sumOf(fees, fee => fee.returnedHandingFee);
  const trusteeFee = sumOf(fees, fee => fee.returnedTrusteeFee);
  const [{ createTime, configReturnTrusteeChargeType: type, configReturnTrusteeFee }] = fees;
  const perNight = isContractPrice
    ? {
        title: '退订托管费',
        amount: trusteeText(type, configReturnTrusteeFee, returnedRoomDayFee, roomNight, trusteeFee),
      }
    : { title: '系统使用费', amount: `${yuanText(serviceFee / roomNight)} x${roomNight}间夜` };
  const handling = { title: '退订手续费', amount: yuanText(handlingFee) };
  return {
    date: createTime,
    lines: [
      ...days.map(([begin, { roomFee, count }]) => ({
        title: `${dateText(begin, 'MMMDo')} 房费`,
        amount: `-${yuanText(roomFee)} x ${count}`,
      })),
      // `roomNight` is 0 if the gateway has sent no nights. The fee per night is unknown then.
      ...(roomNight && !isContractPrice ? [perNight] : []),
      handling,
      ...(roomNight && isContractPrice ? [perNight] : []),
    ],
    total: Math.max(0, sumOfYuan(returnedRoomDayFee, -serviceFee, -handlingFee, -trusteeFee)),
  };
}

export interface RefundFees {
  total: number;
  groups: RefundFeeGroup[];
}

/** The returned amounts, one group for each refund; undefined before the first refund has been settled. */
export function refundFeesOf({ guests = [], hotel }: HotelOrder): RefundFees | undefined {
  if (!guests.some(guest => guest.dayInfos?.some(night => night.status === 'Returned'))) return undefined;
  const refunds = new Map<string, HotelReturnFee[]>();
  for (const fee of guests.flatMap(guest => guest.feeInfo?.returnFees ?? [])) {
    refunds.set(fee.createTime, [...(refunds.get(fee.createTime) ?? []), fee]);
  }
  const groups = [...refunds.values()].map(fees => refundGroupOf(fees, !!hotel?.roomInfo?.wasContractPrice));
  const gatewayTotal = sumOf(guests, guest => Math.abs(Number(guest.feeInfo?.totalReturnFee ?? 0)));
  if (!gatewayTotal && !groups.length) return undefined;
  const workedOut = sumOf(groups, ({ total }) => total);
  // If the fees are higher than the price of the refunded nights, the user gets nothing back: `workedOut` is
  // 0. `gatewayTotal` is wrong then.
  return { total: groups.length && !workedOut ? 0 : gatewayTotal || workedOut, groups };
}
