import { forkJoin, map, take, tap, type Observable } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import type { PageDataService } from '@app/core/session/page-data.service';
import type { FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import type { ReplacedBooking, ResearchPageData } from '../../shared/order-records';

/** What a fill order starts with. */
export interface FillOrderEntry {
  /** Outbound first; never empty. */
  readonly trips: readonly FlightRouteInfo[];
  readonly isOnBusiness: boolean;
  /** What was booked, or was to be, when its fare was lost: its passengers come back. */
  readonly replaced?: ReplacedBooking;
  /** The search that has led here; another window may have stored its own since. */
  readonly search?: FlightListPageData;
  /** Private trips and other flights for an order have nothing to do with the application of this login. */
  readonly canUseApplication: boolean;
}

/** Milliseconds after which a new search is another matter. */
const searchLimit = 3_600_000;

/**
 * Whether the search for another flight has led here: the same way and day, or the very lists that were asked again, or
 * what the search form has begun since it was opened for that.
 */
function isFoundFor(
  { order, since, searchedAt }: Extract<ResearchPageData, { isResearch: true }>,
  search: FlightListPageData,
): boolean {
  const [{ flightInfo }] = search.flightRoutesInfo;
  // Earlier versions named no order.
  const lost = order?.routes[0].segments[0];
  const { startedAt = 0 } = search;
  const isSameSearch = searchedAt === undefined ? startedAt > since : startedAt === searchedAt;
  return (
    Date.now() - since < searchLimit &&
    (isSameSearch || lost?.departureDateTime.slice(0, 10) === departureDateOf(search.flightRoutesInfo)) &&
    lost?.departureCityName === flightInfo.departure.cityName &&
    lost.arrivalCityName === flightInfo.arrival.cityName
  );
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
      replaced: order,
      canUseApplication: false,
    };
  }
  const trips = search?.flightRoutesInfo ?? [];
  if (!search || !trips.length) return undefined;
  const { isOnBusiness = false } = search;
  return {
    trips,
    isOnBusiness,
    search,
    replaced: research && isFoundFor(research, search) ? research.order : undefined,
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
