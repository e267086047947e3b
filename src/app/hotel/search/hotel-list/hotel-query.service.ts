import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, catchError, map, of, switchMap, take } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { ErrorStateUtils } from '@app/shared/format/error-status-utils';
import { MapUtils } from '@app/shared/format/map-utils';
import { FrontHotelSearchHttpService } from '../../front-hotel-search-http.service';
import { HotelSearchProtocolType } from '../../hotel-constants';
import type { Hotel, HotelSearchParams, HotelSearchResult } from '../../records';
import { HotelSearchService } from '../hotel-search.service';

export interface HotelListQueryResult {
  list: Hotel[];
  hasMore: boolean;
  /**
   * The kind of error of a failed query: "network", "searchNoData" or "system_error". Empty after a success
   * and for other errors.
   */
  status: string;
  /** The radius for the next query, in km. */
  radius: number;
  /** The error of a failed query. */
  error?: unknown;
}

type Query = HotelSearchParams & { pageSize?: number };

export const defaultRadius = 10;

/**
 * Returns the search radius for the next query, in km. If the last query found few hotels around the point, a
 * radius below 10 km grows by 10 km.
 */
export function nextRadius(
  { pageSize, condition }: Query,
  { hotels = [], hasNext }: HotelSearchResult,
): number {
  const radius = condition?.radius ?? defaultRadius;
  const isShort = !hasNext || (!!pageSize && hotels.length < pageSize);
  return isShort && radius > 0 && radius < 10 ? radius + 10 : radius;
}

/** Builds the hotel query from the search conditions. A search around a point needs a radius, in km. */
export function queryOf(params: HotelSearchParams | undefined, radius = defaultRadius): HotelSearchParams {
  const { condition, searchProtocolType = HotelSearchProtocolType.All } = params ?? {};
  return {
    ...params,
    searchProtocolType,
    condition: condition?.coordinates ? { ...condition, radius } : condition,
  };
}

/** Sends the queries of one hotel list. A new query cancels the previous one. */
@Injectable()
export class HotelQueryService {
  private readonly http = inject(FrontHotelSearchHttpService);
  private readonly search = inject(HotelSearchService);
  private readonly logger = getLogger('HotelQueryService');
  private readonly untilDestroyed = takeUntilDestroyed();
  private readonly queries = new Subject<Query>();
  private readonly results = new Subject<HotelListQueryResult>();

  constructor() {
    this.queries
      .pipe(
        switchMap(query => this.load(query)),
        takeUntilDestroyed(),
      )
      .subscribe(result => this.results.next(result));
  }

  query(params: HotelSearchParams): void {
    this.queries.next(params);
  }

  getResult(): Observable<HotelListQueryResult> {
    return this.results.asObservable();
  }

  /** Creates a map of size 0, which nothing reads. */
  setupSearchContext(element: HTMLElement): void {
    this.search
      .watchContext()
      .pipe(take(1), this.untilDestroyed)
      .subscribe(() => {
        const { longitude = 0, latitude = 0 } = this.search.searchContext.currentLocation ?? {};
        MapUtils.createMap(element, longitude, latitude, 14);
      });
  }

  private load(query: Query): Observable<HotelListQueryResult> {
    return this.http.searchHotels(query).pipe(
      map(answer => ({
        list: answer.hotels ?? [],
        hasMore: answer.hasNext,
        status: '',
        radius: nextRadius(query, answer),
      })),
      catchError((error: unknown) => {
        const status = ErrorStateUtils.handleError(error, this.logger, 'searchHotels');
        const radius = nextRadius(query, { hotels: [], hasNext: true });
        return of({ list: [], hasMore: true, status, radius, error });
      }),
    );
  }
}
