import { type TrainSeatCell, TrainSeatLayouts } from '@app/core/constants/train';

/** Two rows of the class for several passengers, one for a single one; none where seats can't be chosen. */
export function seatRowsOf(seatType: string | undefined, passengerCount: number): TrainSeatCell[][] {
  const layout = TrainSeatLayouts[seatType as keyof typeof TrainSeatLayouts];
  if (!layout) return [];
  return [1, 2].slice(0, passengerCount).map(row => layout.map(cell => ({ ...cell, row })));
}

export const seatTextOf = ({ row, name }: TrainSeatCell): string => row + name;

/** The wishes after a tap. With a seat for everybody, the next one takes the place of the last. */
export function toggleSeat(chosen: readonly string[], seat: string, passengerCount: number): string[] {
  return chosen.includes(seat)
    ? chosen.filter(other => other !== seat)
    : [...chosen.slice(0, Math.max(0, passengerCount - 1)), seat];
}
