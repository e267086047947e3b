import { forkJoin, map, take, tap, type Observable } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import type { PageDataService } from '@app/core/session/page-data.service';
import type { FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import type { ResearchPageData } from '../../shared/order-records';

/** What a fill order starts with. */
export interface FillOrderEntry {
  /** Outbound first; never empty. */
  readonly trips: readonly FlightRouteInfo[];
  readonly isOnBusiness: boolean;
  /** A fare was lost on the way: the passengers of that attempt come back. */
  readonly isRetry: boolean;
  /** Private trips and other flights for an order have nothing to do with the application of this login. */
  readonly canUseApplication: boolean;
}

export function entryOf(
  search: FlightListPageData | undefined,
  research: ResearchPageData | undefined,
): FillOrderEntry | undefined {
  if (research && !research.isResearch) {
    // The last search may have been another trip altogether: only the flight and its order count.
    const { order, ...trip } = research;
    return {
      trips: [trip],
      isOnBusiness: order.travelType === 'OnBusiness',
      isRetry: true,
      canUseApplication: false,
    };
  }
  const trips = search?.flightRoutesInfo ?? [];
  if (!search || !trips.length) return undefined;
  const { isOnBusiness = false } = search;
  return {
    trips,
    isOnBusiness,
    isRetry: !!research,
    canUseApplication: isOnBusiness,
  };
}

/** Reads what the flight list or an order has left; a lost fare is told once. */
export const readEntry = (
  pageData: PageDataService,
  fillKey: string,
): Observable<FillOrderEntry | undefined> =>
  forkJoin([
    pageData.get<FlightListPageData>(fillKey).pipe(take(1)),
    pageData.get<ResearchPageData>(FlightOrderDataKeys.research).pipe(take(1)),
  ]).pipe(
    tap(() => pageData.remove(FlightOrderDataKeys.research)),
    map(([search, research]) => entryOf(search, research)),
  );

/** "YYYY-MM-DD": ages count on this day. */
export const departureDateOf = ([first]: readonly FlightRouteInfo[]): string =>
  first?.flightInfo.departure.dateTime.slice(0, 10) ?? '';
