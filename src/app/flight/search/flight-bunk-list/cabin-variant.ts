import type { Provider } from '@angular/core';
import { yuanText } from '@app/shared/format/money';
import type { BunkInfo, FlightListPageData } from '../../shared/flight-records';
import { allCabins } from '../flight-list-data';
import { type CabinGroup, corporateGroups, governmentGroups } from './cabins';

export interface CabinTag {
  tone: 'orange' | 'blue' | 'red' | 'cyan' | 'grey';
  text?: string;
  /**
   * The name of a dictionary. If it is set, the tag shows the dictionary's text for `code` in place of
   * `text`.
   */
  dictionary?: string;
  code?: string;
  /** The text that opens when the user taps this tag of a cabin. */
  explanation?: string;
}

/** The differences between corporate and government users on the page with the cabins of a flight. */
export abstract class CabinVariant {
  abstract groups(data: FlightListPageData, minPrice: number): CabinGroup[];
  abstract firstTab(data: FlightListPageData): number;
  /** How many cabins show until the user opens the whole list. */
  abstract readonly shownAtFirst: number;
  /**
   * Whether the list is for government users. Each cabin then has the icon of government tickets. Above the
   * business and first class cabins, a line reminds the user that these aren't economy.
   */
  abstract readonly isGovernment: boolean;
  abstract tags(bunk: BunkInfo, isOnBusiness: boolean): CabinTag[];
  abstract bookingFormPath(data: FlightListPageData): string;
  abstract changePagePath(data: FlightListPageData): string;
}

const sourceTones: Readonly<Record<string, CabinTag['tone']>> = {
  Airline: 'orange',
  Qunar: 'blue',
  MovariNormal: 'red',
  MovariPreferentialPrice: 'red',
};
const purchasingText =
  '代购机票按代购净价+服务费的方式合作，代购渠道主要有去哪儿、携程、淘宝、航空公司官网等。';

const noReceiptTags = ({ purchaseFromExternal }: BunkInfo): CabinTag[] =>
  purchaseFromExternal ? [{ tone: 'grey', text: '不提供行程单' }] : [];

/**
 * Returns the tag with the fee for tickets that we buy from another seller. The price already includes the
 * fee.
 */
function purchasingFeeTags({ priceSource, purchasingFee: fee }: BunkInfo, isOnBusiness: boolean): CabinTag[] {
  const isPurchased = priceSource === 'AirSpring' || priceSource?.toUpperCase() === 'QUNAR';
  return isPurchased && isOnBusiness && fee
    ? [{ tone: 'red', text: `代购费:${yuanText(fee)}`, explanation: purchasingText }]
    : [];
}

class TmcCabinVariant extends CabinVariant {
  readonly shownAtFirst = 4;
  readonly isGovernment = false;

  groups(data: FlightListPageData, minPrice: number): CabinGroup[] {
    return corporateGroups(data.currentFlight?.bunks ?? [], data.bunkType || allCabins, minPrice);
  }
  firstTab(): number {
    return 0;
  }
  tags(bunk: BunkInfo, isOnBusiness: boolean): CabinTag[] {
    const { bunkTag, bunkMinorTag } = bunk;
    const tags: CabinTag[] = [];
    if (bunkTag)
      tags.push({ tone: sourceTones[bunkTag] ?? 'grey', dictionary: 'FlightBunkTag', code: bunkTag });
    if (bunkMinorTag && bunkMinorTag !== 'None') {
      const tone = bunkMinorTag === 'Protocal' ? 'cyan' : 'grey';
      tags.push({ tone, dictionary: 'FlightBunkMinorTag', code: bunkMinorTag });
    }
    return [...tags, ...noReceiptTags(bunk), ...purchasingFeeTags(bunk, isOnBusiness)];
  }
  bookingFormPath(): string {
    return 'fill-order';
  }
  changePagePath(): string {
    return 'change-order';
  }
}

class GovCabinVariant extends CabinVariant {
  readonly shownAtFirst = Infinity;
  readonly isGovernment = true;

  groups(data: FlightListPageData): CabinGroup[] {
    return governmentGroups(data.currentFlight?.bunks ?? []);
  }
  firstTab({ bunkType }: FlightListPageData): number {
    return (bunkType || 'Y').includes('Y') ? 0 : 1;
  }
  tags(bunk: BunkInfo): CabinTag[] {
    const saved = bunk.adultPrice?.salePrice ?? 0;
    const tags: CabinTag[] = saved > 0 ? [{ tone: 'red', text: `已减${yuanText(saved)}` }] : [];
    return [...tags, ...noReceiptTags(bunk)];
  }
  bookingFormPath({ isOnBusiness }: FlightListPageData): string {
    return isOnBusiness ? 'fill-order-gp' : 'fill-order';
  }
  changePagePath({ changeOrderParams }: FlightListPageData): string {
    return changeOrderParams?.order?.travelType === 'OnBusiness' ? 'change-order-gp' : 'change-order';
  }
}

export const tmcCabinVariant: Provider = { provide: CabinVariant, useClass: TmcCabinVariant };
export const govCabinVariant: Provider = { provide: CabinVariant, useClass: GovCabinVariant };
