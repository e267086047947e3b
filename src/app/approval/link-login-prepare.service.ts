import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  combineLatest,
  defer,
  forkJoin,
  map,
  of,
  switchMap,
  take,
  throwError,
  timeout,
} from 'rxjs';
import type { EmployeeLoginInfo } from '@app/auth/employee-login-http.service';
import { type BizType, gpQuendarLoginDataKey } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { lostConnection } from '@app/core/http/app-error';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { StorageService } from '@app/core/session/storage.service';
import { todayAt } from '@app/shared/format/dates/day-at-place';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { CitiesService } from '@app/shared/resources/cities.service';
import { findPlace } from '@app/shared/resources/city-group';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import type {
  AirportRecord,
  CityItem,
  HotelCityRecord,
  TrainCityRecord,
} from '@app/shared/resources/records';
import { EmployeeLoginInfoService } from './employee-login-info.service';
import type { OptionalApproval } from './optional-approval';
import type { ApprovalRoute, ApprovalSheet, LinkLoginRecord } from './records';
import { dayOf } from './sheet-texts';

type LinkedStation = TrainCityRecord & { stationCode?: string; wasCity: true };

interface LinkLoginPlaces {
  departureAirport?: CityItem | null;
  arrivalAirport?: CityItem | null;
  fromStation?: LinkedStation | null;
  toStation?: LinkedStation | null;
  selectedCity?: HotelCityRecord;
}

/** Start values for a search form: the places and dates of the link login's travel approval. */
export interface LinkLoginSearchParams extends LinkLoginPlaces {
  pickedDays: [start: string, end: string];
  useExternalParams: boolean;
  /** True if the user can't change the trip to private. */
  fixesTravelType: boolean;
}

export interface ApprovalConstraints {
  /** True if the booking must be for the travellers of the travel approval, and use its number. */
  fixesTravellers: boolean;
  /** True if the user can't change the trip to private. */
  fixesTravelType: boolean;
  /** A travel approval that the user may use for this trip, but need not. */
  optionalApproval?: OptionalApproval;
}

interface Place {
  cityCode?: string;
  cityName?: string;
}

/** The trip that is about to be booked. */
export interface BookedTrip {
  /** The place of departure. Undefined for a hotel stay. */
  from?: Place;
  to: Place;
  /** The first day of the trip, "YYYY-MM-DD". */
  firstDay?: string;
}

/**
 * How long a booking waits at most, in milliseconds, for the check whether the travel approval covers the
 * trip. After this time, the booking doesn't offer the travel approval.
 */
const offerLimit = 5000;

const routeFor = (approval: Pick<ApprovalSheet, 'routes'>, bizType: BizType): ApprovalRoute | undefined =>
  approval.routes?.find(({ allowedProductTypes }) => allowedProductTypes?.includes(bizType));

/** Returns an airport of the city with this code or name, such as "北京" or "北京市". */
const cityOf = (
  { code, name }: { code?: string; name?: string },
  airports: readonly AirportRecord[],
): AirportRecord | undefined => {
  const cityName = name?.trim().replace(/市$/, '');
  return findPlace(airports, { innerCityCode: code, cityCode: code, cityName, cityNameCn: cityName });
};

const isSamePlace = (one?: Place | null, other?: Place | null): boolean =>
  (!!one?.cityCode && one.cityCode === other?.cityCode) ||
  (!!one?.cityName && one.cityName === other?.cityName);

function daysOf(
  { travelDateStart, travelDateEnd }: ApprovalRoute,
  { departureAirport }: LinkLoginPlaces,
): [string, string] {
  const today = todayAt(departureAirport);
  const [start, end] = [dayOf(travelDateStart), dayOf(travelDateEnd)];
  return start && end && start >= today
    ? [start, end]
    : [today, dayjs(today).add(1, 'day').format('YYYY-MM-DD')];
}

/**
 * Reads the travel approval of a link login. From it, this class derives start values for search forms and
 * constraints for bookings.
 */
export abstract class LinkLoginPrepareService {
  private readonly pageData = inject(PageDataService);
  private readonly storage = inject(StorageService);
  private readonly loginInfo = inject(EmployeeLoginInfoService);
  private readonly auth = inject(AuthService);
  private readonly isLinkLogin$ = this.auth.isLoginByToken.pipe(take(1));

  async getCacheKey(): Promise<string> {
    return gpQuendarLoginDataKey + ((await this.storage.getAccountLoginCache())?.employeeToken ?? '');
  }

  getCacheParams(): Observable<LinkLoginRecord | undefined> {
    return defer(() => this.getCacheKey()).pipe(switchMap(key => this.pageData.get<LinkLoginRecord>(key)));
  }

  /**
   * Emits what a travel approval prescribes for the business booking of a link login. If the link contained
   * the travel approval, the booking must use it. Links from DingTalk contain none. The gateway then sends
   * the travel approval that it has for the user. The user can decline it, since it may be for another trip.
   * If it can't be loaded, none is offered. Fails if the travel approval of the link can't be loaded.
   */
  getApprovalConstraints(bizType: BizType, trip: BookedTrip): Observable<ApprovalConstraints> {
    return this.loadApproval(bizType, this.getRemoteParams(bizType)).pipe(
      switchMap(([approval, cameWithLink]) => {
        const constraints: ApprovalConstraints = {
          fixesTravellers: cameWithLink,
          fixesTravelType: cameWithLink,
        };
        if (!approval || cameWithLink) return of(constraints);
        return this.allows(approval, bizType, trip).pipe(
          switchMap(isAllowed => (isAllowed ? this.toOptionalApproval(approval) : of(undefined))),
          map(optionalApproval => (optionalApproval ? { ...constraints, optionalApproval } : constraints)),
        );
      }),
    );
  }

  /**
   * Like `getApprovalConstraints`, but the user can't decline a travel approval. If the login link contained
   * none, the gateway looks for an approval of this user. If it finds one, the booking must be for the
   * travellers named in it. So this fails if the travel approval can't be loaded.
   */
  getMandatoryConstraints(bizType: BizType): Observable<ApprovalConstraints> {
    return this.loadApproval(bizType, this.loadLoginInfo(bizType)).pipe(
      map(([approval, cameWithLink]) => ({ fixesTravellers: !!approval, fixesTravelType: cameWithLink })),
    );
  }

  /**
   * Emits true if the user signed in with a link that contained a travel approval for this product. Emits
   * false for links without a travel approval, such as those from DingTalk, and after a sign-in with an
   * account.
   */
  useExternalApproval(bizType: BizType): Observable<boolean> {
    return this.isLinkLogin$.pipe(
      switchMap(isLinkLogin => (isLinkLogin ? this.getCacheParams().pipe(take(1)) : of(undefined))),
      switchMap(record => (record && !record.approval ? of(null) : this.getRemoteParams(bizType))),
      map(Boolean),
    );
  }

  /**
   * Emits the travel approval that the gateway has for a link login. Emits null after a sign-in with an
   * account. If the request fails, also emits null for links without a travel approval, such as those from
   * DingTalk, so that their users can still book. For other links, it fails.
   */
  getRemoteParams(bizType: BizType): Observable<EmployeeLoginInfo | null> {
    return this.loadLoginInfo(bizType).pipe(
      catchError((error: unknown) =>
        this.getCacheParams().pipe(
          take(1),
          switchMap(record => (record && !record.approval ? of(null) : throwError(() => error))),
        ),
      ),
    );
  }

  /**
   * Emits the start values for a search form. Never fails, so the user can always search; the booking checks
   * the travel approval again.
   */
  getLinkLoginParams(bizType: BizType): Observable<LinkLoginSearchParams | null> {
    return this.getRemoteParams(bizType).pipe(
      catchError(() => of(null)),
      switchMap(info => (info?.approval ? this.getSearchParams(info.approval, bizType) : of(null))),
      switchMap(params => {
        if (!params) return of(null);
        return this.useExternalApproval(bizType).pipe(
          take(1),
          catchError(() => of(false)),
          map(fixesTravelType => ({ ...params, fixesTravelType })),
        );
      }),
    );
  }

  getSearchParams(
    approval: Pick<ApprovalSheet, 'routes'>,
    bizType: BizType,
  ): Observable<Omit<LinkLoginSearchParams, 'fixesTravelType'> | null> {
    const route = routeFor(approval, bizType);
    if (!route) return of(null);
    return this.getCities(route).pipe(
      map(places => ({ ...places, pickedDays: daysOf(route, places), useExternalParams: true })),
    );
  }

  getCities(_route: ApprovalRoute): Observable<LinkLoginPlaces> {
    return of({});
  }

  /** Whether a route of the travel approval matches the booked trip. */
  protected isOnRoute(route: ApprovalRoute, { to }: BookedTrip): Observable<boolean> {
    return of(isSamePlace({ cityCode: route.innerCityCodeOfTravelDestination }, to));
  }

  private loadLoginInfo(bizType: BizType): Observable<EmployeeLoginInfo | null> {
    return this.isLinkLogin$.pipe(
      switchMap(isLinkLogin => (isLinkLogin ? this.loginInfo.getInfo(bizType) : of(null))),
    );
  }

  /**
   * After a link login, emits a pair: the user's travel approval, if it covers this product (such as
   * flights), and whether the login link contained it. Links from DingTalk contain none: the gateway then
   * looks for an approval of this user.
   */
  private loadApproval(
    bizType: BizType,
    info$: Observable<EmployeeLoginInfo | null>,
  ): Observable<[ApprovalSheet | undefined, boolean]> {
    return forkJoin([
      info$.pipe(
        take(1),
        map(info => info?.approval),
      ),
      this.useExternalApproval(bizType).pipe(take(1)),
    ]);
  }

  /**
   * Whether the travel approval permits this trip. An approval can list several routes, each with its places
   * and dates. The trip must match one of them and begin within its dates.
   */
  private allows({ routes = [] }: ApprovalSheet, bizType: BizType, trip: BookedTrip): Observable<boolean> {
    const open = routes.filter(
      ({ allowedProductTypes, travelDateStart, travelDateEnd }) =>
        allowedProductTypes?.includes(bizType) &&
        !(travelDateStart && trip.firstDay && trip.firstDay < dayOf(travelDateStart)) &&
        !(travelDateEnd && trip.firstDay && dayOf(travelDateEnd) < trip.firstDay),
    );
    if (!open.length) return of(false);
    return forkJoin(open.map(route => this.isOnRoute(route, trip).pipe(take(1)))).pipe(
      map(answers => answers.some(Boolean)),
      // For flights, `isOnRoute` needs the list of airports. If that list takes too long to load, the travel
      // approval isn't offered. The user can still choose it in the form.
      timeout({ first: offerLimit, with: () => of(false) }),
    );
  }

  /**
   * Converts the travel approval to one that the user may use, but need not. If it names no travellers, it is
   * for the signed-in user.
   */
  private toOptionalApproval({ approvalNo, travellers }: ApprovalSheet): Observable<OptionalApproval> {
    const travellerIds = travellers?.map(({ employeeId }) => employeeId) ?? [];
    return this.auth.loginUserInfo.pipe(
      take(1),
      map(({ id }) => ({ approvalNo, travellerIds: travellerIds.length ? travellerIds : [id] })),
    );
  }
}

@Injectable({ providedIn: 'root' })
export class FlightLinkLoginPrepareService extends LinkLoginPrepareService {
  private readonly airports = inject(FlightAirportResourceService);
  private readonly worldwideAirports = inject(IntAirportResourceService);
  private readonly alert = inject(AlertService);

  override getLinkLoginParams(bizType: BizType): Observable<LinkLoginSearchParams | null> {
    return super.getLinkLoginParams(bizType).pipe(
      map(params => {
        if (!params) return null;
        const useExternalParams = !!params.departureAirport && !!params.arrivalAirport;
        if (!useExternalParams) {
          void this.alert.showAlertWithSingleButton({
            title: '温馨提示',
            message: '审批单城市的机场信息缺失，请联系客服或系统管理员处理！',
          });
        }
        return { ...params, useExternalParams };
      }),
      catchError(() => {
        void this.alert.showMessageAlert(lostConnection);
        return of(null);
      }),
    );
  }

  override getCities(route: ApprovalRoute): Observable<LinkLoginPlaces> {
    const city = (code?: string) => this.airports.getCityByInnerCityCode(code ?? '');
    return combineLatest({
      departureAirport: city(route.innerCityCodeOfTravelFrom),
      arrivalAirport: city(route.innerCityCodeOfTravelDestination),
    });
  }

  /**
   * Whether the flight connects the two places of the travel approval's route, in either direction. Some
   * towns, such as 苏州, have no airport, and the app doesn't know which airports are near them. For such a
   * town, any domestic airport is accepted, if the flight starts or ends at the other place of the route.
   */
  protected override isOnRoute(route: ApprovalRoute, { from, to }: BookedTrip): Observable<boolean> {
    const places = [
      { code: route.innerCityCodeOfTravelFrom, name: route.travelFrom },
      { code: route.innerCityCodeOfTravelDestination, name: route.travelDestination },
    ];
    return this.airports.getAllAirports().pipe(
      switchMap(airports => {
        const [start, end] = places.map(place => cityOf(place, airports));
        if (start && end) {
          const isBetween = (first: Place, last: Place) => isSamePlace(first, from) && isSamePlace(last, to);
          return of(isBetween(start, end) || isBetween(end, start));
        }
        const found = start ?? end;
        if (!isSamePlace(found, from) && !isSamePlace(found, to)) return of(false);
        const other = places[start ? 1 : 0];
        // A place abroad has no domestic airport either, but the worldwide list contains its airport.
        return this.worldwideAirports.allAirports().pipe(map(all => !!all.length && !cityOf(other, all)));
      }),
    );
  }
}

@Injectable({ providedIn: 'root' })
export class TrainLinkLoginPrepareService extends LinkLoginPrepareService {
  private readonly cities = inject(CitiesService);

  override getCities(route: ApprovalRoute): Observable<LinkLoginPlaces> {
    const city = (code?: string) =>
      this.cities.getCityByCode(code ?? '').pipe(
        take(1),
        map((found): LinkedStation | null => (found?.stationCode ? { ...found, wasCity: true } : null)),
      );
    return combineLatest({
      fromStation: city(route.innerCityCodeOfTravelFrom),
      toStation: city(route.innerCityCodeOfTravelDestination),
    });
  }
}

@Injectable({ providedIn: 'root' })
export class HotelLinkLoginPrepareService extends LinkLoginPrepareService {
  private readonly cities = inject(HotelCityListService);

  override getCities(route: ApprovalRoute): Observable<LinkLoginPlaces> {
    return this.cities.getCityByCode(route.innerCityCodeOfTravelDestination ?? '').pipe(
      take(1),
      map(selectedCity => ({ selectedCity })),
    );
  }
}
