import { Injectable, inject } from '@angular/core';
import { Observable, Subject, endWith, ignoreElements, of, switchMap } from 'rxjs';
import { allItemsPage } from '@app/core/constants';
import { allRows } from '@app/core/http/all-rows';
import { onUserChange, userState } from '@app/core/session/user-state';
import { FrequentTravellerHttpService } from './frequent-traveller-http.service';
import type { FrequentTraveller, PersonName, TravellerPage, TravellerSearch } from '../records';

/** Compares the first document, or the names if the traveller has none. */
export function isSameTraveller(known: FrequentTraveller, { docs, ...names }: FrequentTraveller): boolean {
  const [doc] = docs ?? [];
  if (doc) return !!known.docs?.some(({ docType, docNo }) => docType === doc.docType && docNo === doc.docNo);
  const fullName = (person: PersonName) =>
    [person.surnameCn, person.givenNameCn, person.surnameEn, person.givenNameEn].join('/');
  return fullName(known) === fullName(names);
}

/** The user's frequent travellers, and the events between the list, the editor and the booking pages. */
@Injectable({ providedIn: 'root' })
export class TravellerService {
  private readonly http = inject(FrequentTravellerHttpService);

  /** The travellers chosen in the list. */
  readonly selectedTravller$ = new Subject<FrequentTraveller[]>();
  /** A traveller just created or saved. */
  readonly updateTravller$ = new Subject<FrequentTraveller>();
  /** A new traveller only, not a changed one. */
  readonly created$ = new Subject<FrequentTraveller>();
  readonly editingTravller$ = userState<FrequentTraveller | undefined>(undefined, 'account');
  /** Travellers that the list leaves out, because the booking has them already. */
  addedTravllerIds: string[] = [];

  constructor() {
    onUserChange(() => (this.addedTravllerIds = []), 'account');
  }

  create(traveller: FrequentTraveller): Observable<string> {
    return this.http.create(traveller);
  }

  /**
   * Emits the id. `unsure` are the travellers whose create response was lost: they may have been saved. With
   * `isWhole` false the form has only a name, and a saved record of that name stays as it is.
   */
  createUnlessSaved(
    traveller: FrequentTraveller,
    unsure: readonly FrequentTraveller[],
    isWhole = true,
  ): Observable<string> {
    if (!unsure.length) return this.create(traveller);
    return allRows(page => this.search(page)).pipe(
      switchMap(all => {
        const same = all.find(known => isSameTraveller(known, traveller));
        // The user may have corrected the data since. A name alone must not replace a record with documents.
        const wasSent = (known: FrequentTraveller) =>
          (isWhole || !known.docs?.length) && unsure.some(sent => isSameTraveller(known, sent));
        const id = (same ?? all.find(wasSent))?.id;
        if (!id) return this.create(traveller);
        if (same && !isWhole) return of(id);
        return this.update({ ...traveller, id }).pipe(ignoreElements(), endWith(id));
      }),
    );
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

  /** Emits an empty response when the traveller was deleted. */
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
