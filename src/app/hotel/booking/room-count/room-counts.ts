import type { HotelRatePlan } from '../../records';

type Limits = Pick<HotelRatePlan, 'roomCount' | 'roomCountMin' | 'roomCountMax'>;

export const lowestRoomCount = ({ roomCountMin }: Limits): number => roomCountMin || 1;

/** The numbers of rooms that the user can choose for a rate plan. */
export function roomCountsOf(plan: Limits): number[] {
  const lowest = lowestRoomCount(plan);
  const highest = Math.min(plan.roomCountMax || 5, plan.roomCount ?? 0);
  return Array.from({ length: Math.max(0, highest - lowest + 1) }, (_, index) => lowest + index);
}
