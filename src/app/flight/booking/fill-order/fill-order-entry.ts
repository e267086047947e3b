import { forkJoin, map, take, tap, type Observable } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { segmentsOf } from '@app/core/navigation/paths';
import { includesId } from '@app/core/navigation/same-id';
import type { PageDataService } from '@app/core/session/page-data.service';
import type { FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import type { ReplacedBooking, ResearchPageData } from '../../shared/order-records';

/** The flights and settings that a booking form starts with. */
export interface FillOrderEntry {
  /** The chosen flights, the outbound one first. Never empty. */
  readonly flightRoutes: readonly FlightRouteInfo[];
  readonly isOnBusiness: boolean;
  /**
   * An earlier booking whose fare was no longer available: the user now books other flights for the same
   * passengers.
   */
  readonly replaced?: ReplacedBooking;
  /**
   * The search that found these flights. It is kept here because another browser tab may have stored its own
   * search since.
   */
  readonly search?: FlightListPageData;
  /** Whether the travel approval from the link login applies to this booking. */
  readonly canUseApproval: boolean;
}

/**
 * If a booking fails because its fare is gone, the next booking form selects the same passengers again. The
 * user has this much time to open that form, in milliseconds.
 */
const passengersKeptMs = 3_600_000;

/**
 * The user's last booking, `order`, failed because its fare was gone. Now they have chosen flights again, in
 * `search`. Returns whether these are for the same trip: the booking form then selects the same passengers.
 */
function isReplacement(
  { order, since, searchedAt }: Extract<ResearchPageData, { isResearch: true }>,
  search: FlightListPageData,
): boolean {
  const [{ flightInfo }] = search.flightRoutesInfo;
  // When a booking fails, the app stores its flights and passengers as `order`, so that the next booking form
  // can select the same passengers. Records of earlier versions of the app have no `order`.
  const lost = order?.routes[0].segments[0];
  const { startedAt = 0 } = search;
  const isFollowUpSearch = searchedAt === undefined ? startedAt > since : startedAt === searchedAt;
  return (
    Date.now() - since < passengersKeptMs &&
    (isFollowUpSearch || lost?.departureDateTime.slice(0, 10) === departureDateOf(search.flightRoutesInfo)) &&
    lost?.departureCityName === flightInfo.departure.cityName &&
    lost.arrivalCityName === flightInfo.arrival.cityName
  );
}

export function entryOf(
  search: FlightListPageData | undefined,
  research: ResearchPageData | undefined,
): FillOrderEntry | undefined {
  if (research && !research.isResearch) {
    // The page of a cancelled order offered this flight as a replacement, and the user has chosen it.
    // `search` may be about another trip, so it is ignored.
    const { order, ...flightRoute } = research;
    return {
      flightRoutes: [flightRoute],
      isOnBusiness: order.travelType === 'OnBusiness',
      replaced: order,
      canUseApproval: false,
    };
  }
  const flightRoutes = search?.flightRoutesInfo ?? [];
  if (!search || !flightRoutes.length) return undefined;
  const { isOnBusiness = false } = search;
  return {
    flightRoutes,
    isOnBusiness,
    search,
    replaced: research && isReplacement(research, search) ? research.order : undefined,
    canUseApproval: isOnBusiness,
  };
}

/**
 * Returns the flights and settings that the flight list or an order page has stored for the booking form.
 *
 * If the user's last booking failed because its fare was gone, its passengers are stored, too, under the key
 * `research` ("search again"). If the user now books the same trip, the form selects these passengers again.
 * The record `research` is removed here, so that the booking after this one starts without them.
 *
 * The page of a cancelled order stores a replacement flight under the same key. It opens the form below its own URL,
 * `formUrl`. If the code of that form didn't load, the flight is still there when another booking starts, and is
 * ignored then.
 */
export const readEntry = (
  pageData: PageDataService,
  fillKey: string,
  formUrl: string,
): Observable<FillOrderEntry | undefined> =>
  forkJoin([
    pageData.get<FlightListPageData>(fillKey).pipe(take(1)),
    pageData.get<ResearchPageData>(FlightOrderDataKeys.research).pipe(take(1)),
  ]).pipe(
    tap(() => pageData.remove(FlightOrderDataKeys.research)),
    map(([search, research]) => {
      const isForForm = research?.isResearch || includesId(segmentsOf(formUrl), research?.order.id);
      return entryOf(search, isForForm ? research : undefined);
    }),
  );

/** "YYYY-MM-DD" of the first flight; the passengers' ages are computed for this day. */
export const departureDateOf = ([first]: readonly FlightRouteInfo[]): string =>
  first?.flightInfo.departure.dateTime.slice(0, 10) ?? '';
