import type { BunkInfo } from '../../shared/flight-records';

/** A tab of the cabin list. */
export interface CabinGroup {
  label: string;
  cabins: BunkInfo[];
}

const labels = { economy: '经济舱', business: '公务舱/头等舱' };
const paid = (bunk: BunkInfo): number => bunk.adultPrice?.factBunkPrice ?? 0;
const printed = (bunk: BunkInfo): number => bunk.adultPrice?.bunkPrice ?? 0;

/**
 * Returns the tabs of the corporate cabin list. Each tab lists its cheapest cabin first. A flight without
 * economy cabins, or without business cabins, has no tabs: the only group is the whole list.
 */
export function corporateGroups(
  bunks: readonly BunkInfo[],
  cabinOption: string,
  minPrice: number,
): CabinGroup[] {
  const cabins = bunks
    .filter(bunk => cabinOption.includes(bunk.bunkType) && paid(bunk) >= minPrice)
    .sort((one, next) => paid(one) - paid(next));
  const economy = cabins.filter(({ bunkType }) => bunkType === 'Y');
  const business = cabins.filter(({ bunkType }) => bunkType === 'C' || bunkType === 'F');
  return economy.length && business.length
    ? [
        { label: labels.economy, cabins: economy },
        { label: labels.business, cabins: business },
      ]
    : [{ label: '', cabins }];
}

/**
 * Returns the two tabs of the government cabin list, even if one of them is empty. The cabins of each tab are
 * sorted by the fare that is printed on the ticket.
 */
export function governmentGroups(bunks: readonly BunkInfo[]): CabinGroup[] {
  const cabins = [...bunks].sort((one, next) => printed(one) - printed(next));
  return [
    { label: labels.economy, cabins: cabins.filter(({ bunkType }) => bunkType === 'Y') },
    { label: labels.business, cabins: cabins.filter(({ bunkType }) => bunkType !== 'Y') },
  ];
}
