import { type TrainSeatCell, TrainSeatLayouts } from '@app/core/constants/train';

/**
 * The seats that the user can choose from: one row for a single passenger, two rows for several. Empty for
 * seat classes without a choice.
 */
export function seatRowsOf(seatType: string | undefined, passengerCount: number): TrainSeatCell[][] {
  const layout = TrainSeatLayouts[seatType as keyof typeof TrainSeatLayouts];
  if (!layout) return [];
  return [1, 2].slice(0, passengerCount).map(row => layout.map(cell => ({ ...cell, row })));
}

export const seatTextOf = ({ row, name }: TrainSeatCell): string => row + name;

/**
 * Returns the chosen seats after a tap on `seat`. If every passenger already has one, `seat` replaces the
 * last.
 */
export function toggleSeat(chosen: readonly string[], seat: string, passengerCount: number): string[] {
  return chosen.includes(seat)
    ? chosen.filter(other => other !== seat)
    : [...chosen.slice(0, Math.max(0, passengerCount - 1)), seat];
}
