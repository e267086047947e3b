import type { HotelRatePlan } from '../../records';

type Limits = Pick<HotelRatePlan, 'roomCount' | 'roomCountMin' | 'roomCountMax'>;

export const lowestRoomCount = ({ roomCountMin }: Limits): number => roomCountMin || 1;

/** As many rooms of a plan as one booking may have. */
export function roomCountsOf(plan: Limits): number[] {
  const lowest = lowestRoomCount(plan);
  const highest = Math.min(plan.roomCountMax || 5, plan.roomCount ?? 0);
  return Array.from({ length: Math.max(0, highest - lowest + 1) }, (_, index) => lowest + index);
}
