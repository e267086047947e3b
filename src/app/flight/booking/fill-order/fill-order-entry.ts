import { forkJoin, map, take, tap, type Observable } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import type { PageDataService } from '@app/core/session/page-data.service';
import type { FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import type { ReplacedBooking, ResearchPageData } from '../../shared/order-records';

/** The flights and settings that a booking form starts with. */
export interface FillOrderEntry {
  /** The chosen flights, the outbound one first. Never empty. */
  readonly trips: readonly FlightRouteInfo[];
  readonly isOnBusiness: boolean;
  /**
   * The earlier order that this booking replaces, because its fare was no longer available. Its passengers
   * are filled in again.
   */
  readonly replaced?: ReplacedBooking;
  /**
   * The search that found these flights. It is kept here because another browser tab may have stored its own
   * search since.
   */
  readonly search?: FlightListPageData;
  /**
   * Whether the travel approval with which the user signed in applies. It doesn't apply to private trips, nor
   * if an order page has opened this form.
   */
  readonly canUseApplication: boolean;
}

/**
 * How long after a failed booking the next booking form still selects the same passengers, in milliseconds.
 */
const searchLimit = 3_600_000;

/**
 * Whether the user has chosen these flights in place of `order`, whose fare was no longer available. They
 * must be between the same cities, and either on the same day or from the search that was repeated for that
 * order.
 */
function isFoundFor(
  { order, since, searchedAt }: Extract<ResearchPageData, { isResearch: true }>,
  search: FlightListPageData,
): boolean {
  const [{ flightInfo }] = search.flightRoutesInfo;
  // Records stored by earlier versions have no `order`.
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
    // An order page has stored the flight in `research`. The stored search may be for another trip, so it is
    // ignored.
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

/**
 * Returns the flights and settings for the booking form, which the flight list or an order page has stored.
 * If they replace an earlier order, its stored record is removed, so that no later booking form selects its
 * passengers.
 */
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

/** "YYYY-MM-DD" of the first flight; the passengers' ages are computed for this day. */
export const departureDateOf = ([first]: readonly FlightRouteInfo[]): string =>
  first?.flightInfo.departure.dateTime.slice(0, 10) ?? '';
