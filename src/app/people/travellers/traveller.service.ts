import { Injectable, inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { allItemsPage } from '@app/core/constants';
import { forgetWithUser, userState } from '@app/core/session/user-state';
import { FrequentTravellerHttpService } from './frequent-traveller-http.service';
import type { FrequentTraveller, TravellerPage, TravellerSearch } from '../records';

/** The frequent travellers of the user, and what the list, the editor and the booking pages hand each other. */
@Injectable({ providedIn: 'root' })
export class TravellerService {
  private readonly http = inject(FrequentTravellerHttpService);

  /** The travellers chosen in the list. */
  readonly selectedTravller$ = new Subject<FrequentTraveller[]>();
  /** A traveller just created or saved. */
  readonly updateTravller$ = new Subject<FrequentTraveller>();
  /** Only those who were not on file before. */
  readonly created$ = new Subject<FrequentTraveller>();
  readonly editingTravller$ = userState<FrequentTraveller | undefined>(undefined, 'account');
  /** Travellers that the list leaves out, because the booking has them already. */
  addedTravllerIds: string[] = [];

  constructor() {
    forgetWithUser(() => (this.addedTravllerIds = []), 'account');
  }

  create(traveller: FrequentTraveller): Observable<string> {
    return this.http.create(traveller);
  }

  search(request: TravellerSearch): Observable<TravellerPage> {
    return this.http.search(request);
  }

  getAll(): Observable<TravellerPage> {
    return this.search(allItemsPage);
  }

  update(traveller: FrequentTraveller): Observable<unknown> {
    return this.http.update(traveller);
  }

  /** Yields an empty text when the traveller was deleted. */
  deleteFrequentTraveller(id: string): Observable<unknown> {
    return this.http.remove(id);
  }

  getFrequentTraveller({ id }: { id: string }): Observable<FrequentTraveller> {
    return this.http.get(id);
  }

  getTraveller(): Observable<FrequentTraveller[]> {
    return this.selectedTravller$.asObservable();
  }

  updateFrequentTraveller(travellers: FrequentTraveller[]): void {
    this.selectedTravller$.next(travellers);
  }

  getUpdateTraveller(): Observable<FrequentTraveller> {
    return this.updateTravller$.asObservable();
  }

  updateAddedTraveller(ids: string[]): void {
    this.addedTravllerIds = ids;
  }
}
