import { type TrainSeatCell, TrainSeatLayouts } from '@app/core/constants/train';

/** Two rows for several passengers, one for a single one. Empty for classes without a choice of seats. */
export function seatRowsOf(seatType: string | undefined, passengerCount: number): TrainSeatCell[][] {
  const layout = TrainSeatLayouts[seatType as keyof typeof TrainSeatLayouts];
  if (!layout) return [];
  return [1, 2].slice(0, passengerCount).map(row => layout.map(cell => ({ ...cell, row })));
}

export const seatTextOf = ({ row, name }: TrainSeatCell): string => row + name;

/** The chosen seats after a tap. If every passenger has a seat already, the new one replaces the last. */
export function toggleSeat(chosen: readonly string[], seat: string, passengerCount: number): string[] {
  return chosen.includes(seat)
    ? chosen.filter(other => other !== seat)
    : [...chosen.slice(0, Math.max(0, passengerCount - 1)), seat];
}
