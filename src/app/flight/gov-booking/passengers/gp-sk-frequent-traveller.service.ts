import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Observable, catchError, map, of, tap } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import type { FrequentTraveller, TravellerPage } from '@app/people/records';
import { FrequentTravellerHttpService } from '@app/people/travellers/frequent-traveller-http.service';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import { GpSkFlightFillOrderPassengerService } from './gp-sk-flight-fill-order-passenger.service';
import type { GpSkTraveller } from './gp-sk-passenger';

/** The booking form offers the first 100 travellers and loads no further ones. */
const firstPage = { pageNumber: 1, pageSize: 100 };

/** The travellers whom a civil servant can choose as passengers of a private trip. */
@Injectable()
export class GpSkFrequentTravellerService {
  private readonly http = inject(FrequentTravellerHttpService);
  private readonly passengers = inject(GpSkFlightFillOrderPassengerService);
  /** The travellers on file. Undefined until they have loaded. */
  private readonly travellers = userState<readonly GpSkTraveller[] | undefined>(undefined, 'account');
  private readonly takeUntilUserChange = takeUntilUserChange('account');

  private readonly logger = getLogger('GpSkFrequentTravellerService');

  readonly all = toSignal(this.travellers, { requireSync: true });
  /**
   * Travellers whom the user has entered as new since the start of the app. The editor searches this list
   * before it saves a new traveller, so that no traveller is saved twice.
   */
  readonly entered = userState<readonly FrequentTraveller[]>([], 'account');

  getData(): Observable<void> {
    return this.http.search(firstPage).pipe(
      catchError((error: unknown) => {
        this.logger.warn('getData', error);
        return of<TravellerPage>({ content: [...(this.all() ?? [])] });
      }),
      this.takeUntilUserChange(),
      map((page: TravellerPage | null) => this.travellers.next(page?.content ?? [])),
    );
  }

  /**
   * Called after a traveller was edited: loads the record as the gateway has it now, and updates the
   * passenger.
   */
  updatePassenger(
    id: string,
    isNew: boolean,
    verifyResult: GpSkFlightPassenger['verifyResult'],
  ): Observable<unknown> {
    return this.http.get(id).pipe(
      tap(stored => {
        const traveller = { ...stored, verifyResult };
        const all = this.all() ?? [];
        this.travellers.next(
          isNew
            ? [traveller, ...all.filter(old => old.id !== id)]
            : all.map(old => (old.id === id ? traveller : old)),
        );
        this.passengers.updatePassenger(traveller);
      }),
    );
  }
}
