import { Injectable, inject } from '@angular/core';
import { Observable, Subject, endWith, ignoreElements, of, switchMap } from 'rxjs';
import { allItemsPage } from '@app/core/constants';
import { allRows } from '@app/core/http/all-rows';
import { onUserChange, userState } from '@app/core/session/user-state';
import { FrequentTravellerHttpService } from './frequent-traveller-http.service';
import type { FrequentTraveller, PersonName, TravellerPage, TravellerSearch } from '../records';

/** By the first document; somebody without one by the name. */
export function isSameTraveller(known: FrequentTraveller, { docs, ...names }: FrequentTraveller): boolean {
  const [doc] = docs ?? [];
  if (doc) return !!known.docs?.some(({ docType, docNo }) => docType === doc.docType && docNo === doc.docNo);
  const fullName = (person: PersonName) =>
    [person.surnameCn, person.givenNameCn, person.surnameEn, person.givenNameEn].join('/');
  return fullName(known) === fullName(names);
}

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
    onUserChange(() => (this.addedTravllerIds = []), 'account');
  }

  create(traveller: FrequentTraveller): Observable<string> {
    return this.http.create(traveller);
  }

  /**
   * `unsure` are those who may be on file already, since the answers to their `create` were lost. Yields the id. A form
   * that shows the name alone leaves a record with this name as it is.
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
        // What was sent may have been corrected since. A name alone doesn't make a whole record that one.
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

  /** The answer is empty when the traveller was deleted. */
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
