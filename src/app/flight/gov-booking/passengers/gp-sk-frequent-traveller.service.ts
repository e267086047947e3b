import { Injectable, inject, signal } from '@angular/core';
import { type Observable, catchError, map, of, tap } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import type { TravellerPage } from '@app/people/records';
import { FrequentTravellerHttpService } from '@app/people/travellers/frequent-traveller-http.service';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import { GpSkFlightFillOrderPassengerService } from './gp-sk-flight-fill-order-passenger.service';
import type { GpSkTraveller } from './gp-sk-passenger';

/** The list shows everybody at once. */
const everybody = { pageNumber: 1, pageSize: 100 };

/** The travellers on file, from whom a private trip of a government user takes its passengers. */
@Injectable()
export class GpSkFrequentTravellerService {
  private readonly http = inject(FrequentTravellerHttpService);
  private readonly passengers = inject(GpSkFlightFillOrderPassengerService);
  /** Missing until they have come. */
  private readonly travellers = signal<readonly GpSkTraveller[] | undefined>(undefined);

  private readonly logger = getLogger('GpSkFrequentTravellerService');

  readonly all = this.travellers.asReadonly();

  getData(): Observable<void> {
    return this.http.search(everybody).pipe(
      catchError((error: unknown) => {
        this.logger.warn('getData', error);
        return of<TravellerPage>({ content: [...(this.travellers() ?? [])] });
      }),
      map(({ content }) => this.travellers.set(content ?? [])),
    );
  }

  /** Takes a traveller over from the editor, as the gateway has them now. */
  updatePassenger(
    id: string,
    isNew: boolean,
    isChinese: boolean,
    verifyResult: GpSkFlightPassenger['verifyResult'],
  ): Observable<unknown> {
    return this.http.get(id).pipe(
      tap(stored => {
        const traveller = { ...stored, verifyResult };
        this.travellers.update((all = []) =>
          isNew ? [traveller, ...all] : all.map(old => (old.id === id ? traveller : old)),
        );
        this.passengers.updatePassenger(traveller, isChinese);
      }),
    );
  }
}
