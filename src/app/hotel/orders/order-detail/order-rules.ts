import { awaitedApproval, awaitedAuthorization } from '@app/approval/waiting-for';
import { isOrderInPhase, orderStateOf } from '@app/core/constants/order-states';
import { dateText } from '@app/shared/format/dates/day-text';
import { dayjs } from '@app/shared/format/dates/dayjs';
import type { PayableOrder } from '@app/payment/order-payment';
import { excessInYuan, inYuan } from '@app/shared/format/money';
import type { HotelOrder, HotelOrderDay, HotelOrderGuest, HotelOverrun } from '../../order-records';
import { isEnabled } from '../refund/refund-choice';

/** What can be done with an order now. */
export interface HotelOrderFlags {
  canBeCanceled: boolean;
  canBeRefund: boolean;
  /** Its hotel is known to the search: it can be booked again and found on the map. */
  isNormalOrder: boolean;
  canBePaid: boolean;
}

/** Older orders name their hotels by other codes. */
const firstNormalDay = '2021-12-09';

export const canBePaid = ({ guests = [] }: Pick<HotelOrder, 'guests'>): boolean =>
  guests.some(guest => guest.hotelOrderOperation?.canBePaid);

/** As orders at home and abroad tell it. */
interface PaymentState {
  status: string;
  paymentStatus?: string;
}

export const isUnpaid = ({ status, paymentStatus }: PaymentState): boolean =>
  isOrderInPhase('Hotel', status, 'unpaid') && paymentStatus === 'UnPaid';

/** Neither paid nor ended. One that is very new may not know yet that it is to be paid. */
export const isNew = ({ status, paymentStatus }: PaymentState): boolean =>
  isOrderInPhase('Hotel', status, 'new', 'unpaid') && (paymentStatus || 'UnPaid') === 'UnPaid';

/** Whose authorisation an order waits for. */
export const authorizationOf = ({ guests = [] }: Pick<HotelOrder, 'guests'>): string =>
  awaitedAuthorization(guests.map(({ overrun }) => overrun));

export const approvalOf = ({ guests = [] }: Pick<HotelOrder, 'guests'>): string =>
  awaitedApproval(guests.map(({ approvalInfo }) => approvalInfo ?? {}));

/** Authorisations and approvals follow the payment, so an order that waits for one is about to be payable, too. */
export function payableOf(order: HotelOrder): PayableOrder {
  const isOpen = canBePaid(order);
  return { ...order, canBePaid: isOpen, canBePaidSoon: !isOpen && isNew(order) };
}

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

/** What is left of a room, and what became of the nights that were given back. */
export interface RoomState {
  /** "已退订" or "退订中" for the whole room, else for the nights that are not in `left`. */
  returned: string;
  /** The nights that are left when others are not: "12月27日-12月29日". */
  left: string;
  /** Whether somebody still sleeps there. */
  isOpen: boolean;
}

export function roomStateOf(
  { dayInfos = [] }: Pick<HotelOrderGuest, 'dayInfos'>,
  orderStatus = '',
): RoomState {
  const open = dayInfos.filter(isEnabled);
  const isWaiting = dayInfos.some(({ status }) => status === 'ReturnApply');
  const isWhole = open.length === dayInfos.length;
  return {
    returned: isWhole ? '' : isWaiting ? '退订中' : '已退订',
    left: isWhole ? '' : stretchesOf(open).join('、'),
    // Nobody knows the nights of some orders.
    isOpen: !isOrderInPhase('Hotel', orderStatus, 'failed', 'over') && (open.length > 0 || !dayInfos.length),
  };
}

/** Whether anything is left of a stay that could still be given back. Nobody knows the rooms of some orders. */
export const isAnyRoomOpen = (
  rooms: readonly Pick<HotelOrderGuest, 'dayInfos'>[],
  orderStatus: string,
): boolean => !rooms.length || rooms.some(room => roomStateOf(room, orderStatus).isOpen);

/** Nights that follow each other, from the first arrival to the last departure: "12月27日-12月29日". */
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

/** By how much a room is above the standard, for each of its nights. */
const excessPerNight = (total: number | string | undefined, nights: number): number =>
  nights ? excessInYuan(Number(total ?? 0) / nights) : 0;

/** What a room may cost and by how much it is above; not every city has a level. */
export const violationTexts = (
  { cityLevelName, dayMaxPrice, totalOverPrice }: HotelOverrun,
  nights: number,
): string[] => [
  [cityLevelName, `酒店差旅标准${inYuan(dayMaxPrice)}/间夜`].filter(Boolean).join('：'),
  `该员工超出标准${excessPerNight(totalOverPrice, nights)}元/间夜`,
];

/** The rooms above the standard, in the order of the rooms. */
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
