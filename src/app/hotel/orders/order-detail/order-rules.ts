import { awaitedApproval, awaitedAuthorization } from '@app/approval/waiting-for';
import { isOrderInPhase, orderStateOf } from '@app/core/constants/order-states';
import { dateText } from '@app/shared/format/dates/day-text';
import { dayjs } from '@app/shared/format/dates/dayjs';
import type { PayableOrder } from '@app/payment/order-payment';
import { excessInYuan, inYuan } from '@app/shared/format/money';
import type { HotelOrder, HotelOrderDay, HotelOrderGuest, HotelOverrun } from '../../order-records';
import { isEnabled } from '../refund/refund-choice';

/** The actions that an order allows now. */
export interface HotelOrderFlags {
  canBeCanceled: boolean;
  canBeRefund: boolean;
  /**
   * True if the hotel search knows the hotel of this order: it can then be booked again and shown on the map.
   */
  isNormalOrder: boolean;
  canBePaid: boolean;
}

/** Orders before this day have old hotel codes, which the hotel search doesn't know. */
const firstNormalDay = '2021-12-09';

export const canBePaid = ({ guests = [] }: Pick<HotelOrder, 'guests'>): boolean =>
  guests.some(guest => guest.hotelOrderOperation?.canBePaid);

/** Used for domestic and international hotels. */
export const isUnpaid = ({ status, paymentStatus }: { status: string; paymentStatus?: string }): boolean =>
  isOrderInPhase('Hotel', status, 'unpaid') && paymentStatus === 'UnPaid';

/**
 * Says which authorisation or travel approval the order waits for. Empty if it waits for none, or if the user can
 * pay it now.
 */
export function awaitedOf(order: Pick<HotelOrder, 'guests' | 'paymentStatus' | 'status'>): string {
  if (canBePaid(order)) return '';
  const { guests = [] } = order;
  const authorization = awaitedAuthorization(guests.map(({ overrun }) => overrun));
  if (authorization || !isUnpaid(order)) return authorization;
  return awaitedApproval(guests.map(({ approvalInfo }) => approvalInfo ?? {}));
}

/** Adds to the order whether the user can pay it now. */
export const payableOf = (order: HotelOrder): PayableOrder => ({ ...order, canBePaid: canBePaid(order) });

function canBeRefund({ status, guests = [] }: HotelOrder): boolean {
  const open = guests.filter(guest => guest.hotelOrderOperation?.canBeReturned);
  if (!orderStateOf('Hotel', status).canBeReturned) return false;
  const isBooked = ({ dayInfos = [] }: HotelOrderGuest) =>
    dayInfos.some(night => night.status === 'TicketSuccess');
  return status === 'TicketSuccess' ? open.some(isBooked) : open.length > 0;
}

export function allowedActionsOf(order: HotelOrder): HotelOrderFlags {
  const { guests = [], orderSource, createTime, hotel } = order;
  return {
    canBeCanceled: guests.length > 0 && guests.every(guest => guest.hotelOrderOperation?.canBeCanceled),
    canBeRefund: canBeRefund(order),
    isNormalOrder:
      orderSource !== 'Manual' &&
      !!hotel?.hotelCode &&
      !!createTime &&
      dayjs(createTime).isAfter(firstNormalDay),
    canBePaid: canBePaid(order),
  };
}

/** Which nights of a room the user still has, and which are refunded or wait for a refund. */
export interface RoomState {
  /**
   * The text "退订中" while a refund is pending, "已退订" after it, else empty. If only some nights were refunded,
   * `remainingDates` has the dates of the others.
   */
  refundText: string;
  /** The dates that the guest still stays after a partial refund: "12月27日-12月29日". */
  remainingDates: string;
  /** Whether the room has a night that was not refunded. */
  hasActiveNight: boolean;
}

export function roomStateOf(
  { dayInfos = [] }: Pick<HotelOrderGuest, 'dayInfos'>,
  orderStatus = '',
): RoomState {
  const active = dayInfos.filter(isEnabled);
  const isWaiting = dayInfos.some(({ status }) => status === 'ReturnApply');
  const isWhole = active.length === dayInfos.length;
  return {
    refundText: isWhole ? '' : isWaiting ? '退订中' : '已退订',
    remainingDates: isWhole ? '' : stretchesOf(active).join('、'),
    // Some orders have no lists of nights. `hasActiveNight` then depends only on the order's status.
    hasActiveNight:
      !isOrderInPhase('Hotel', orderStatus, 'failed', 'over') && (active.length > 0 || !dayInfos.length),
  };
}

/** Whether at least one room has a night that was not refunded. True if the order has no list of rooms. */
export const hasAnyRoomActiveNight = (
  rooms: readonly Pick<HotelOrderGuest, 'dayInfos'>[],
  orderStatus: string,
): boolean => !rooms.length || rooms.some(room => roomStateOf(room, orderStatus).hasActiveNight);

/** Joins consecutive nights into ranges from arrival to departure: "12月27日-12月29日". */
export function stretchesOf(nights: readonly Pick<HotelOrderDay, 'begin' | 'end'>[]): string[] {
  const stretches: { begin: string; end: string }[] = [];
  for (const night of nights) {
    const [begin, end] = [night.begin, night.end].map(day => dateText(day, 'M月D日'));
    const last = stretches.at(-1);
    if (last?.end === begin) last.end = end;
    else stretches.push({ begin, end });
  }
  return stretches.map(({ begin, end }) => `${begin}-${end}`);
}

export interface OverrunLine {
  guestName: string;
  invalidMsg: string;
  overPriceReasonText?: string;
}

/**
 * By how much a night exceeds the price limit of the travel policy. `total` is the excess of the whole stay.
 */
const excessPerNight = (total: number | string | undefined, nights: number): number =>
  nights ? excessInYuan(Number(total ?? 0) / nights) : 0;

/**
 * The texts for a room that costs more than the travel policy allows: first the price limit for this kind of
 * city, then by how much a night exceeds it.
 */
export const violationTexts = (
  { cityLevelName, dayMaxPrice, totalOverPrice }: HotelOverrun,
  nights: number,
): string[] => [
  [cityLevelName, `酒店差旅标准${inYuan(dayMaxPrice)}/间夜`].filter(Boolean).join('：'),
  `该员工超出标准${excessPerNight(totalOverPrice, nights)}元/间夜`,
];

/** A line for each guest whose room costs more than the travel policy allows. */
export const overrunLinesOf = ({ guests = [], days }: Pick<HotelOrder, 'days' | 'guests'>): OverrunLine[] =>
  guests.flatMap(({ guestName, overrun }) =>
    overrun?.wasOver
      ? {
          guestName,
          overPriceReasonText: overrun.overPriceReasonText,
          invalidMsg: [overrun.employeeRankName, ...violationTexts(overrun, days)].filter(Boolean).join('，'),
        }
      : [],
  );
