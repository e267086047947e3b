import { Injectable, inject } from '@angular/core';
import { Observable, Subject, endWith, ignoreElements, of, switchMap } from 'rxjs';
import { allItemsPage } from '@app/core/constants';
import { allRows } from '@app/core/http/all-rows';
import { onUserChange, userState } from '@app/core/session/user-state';
import { comparableName } from '@app/shared/format/names/printed-text';
import { FrequentTravellerHttpService } from './frequent-traveller-http.service';
import type { FrequentTraveller, PersonName, TravellerPage, TravellerSearch } from '../records';

/**
 * Whether the saved traveller `known` is the person in the second record. Compares the first document of that
 * record, or the name if it has no documents.
 */
export function isSameTraveller(known: FrequentTraveller, { docs, ...names }: FrequentTraveller): boolean {
  const [doc] = docs ?? [];
  if (doc) return !!known.docs?.some(({ docType, docNo }) => docType === doc.docType && docNo === doc.docNo);
  const fullName = (person: PersonName) =>
    comparableName([person.surnameCn, person.givenNameCn, person.surnameEn, person.givenNameEn].join('/'));
  return fullName(known) === fullName(names);
}

/**
 * Loads and saves the user's frequent travellers. Notifies the booking pages and the traveller list when
 * travellers are selected or saved.
 */
@Injectable({ providedIn: 'root' })
export class TravellerService {
  private readonly http = inject(FrequentTravellerHttpService);

  /** Emits the travellers whom the user selected in the list. */
  readonly selectedTravller$ = new Subject<FrequentTraveller[]>();
  /** Emits each traveller whom the user has created or changed. */
  readonly updateTravller$ = new Subject<FrequentTraveller>();
  /** Emits each traveller whom the user has created. */
  readonly created$ = new Subject<FrequentTraveller>();
  readonly editingTravller$ = userState<FrequentTraveller | undefined>(undefined, 'account');
  /** Ids of travellers who are already in the booking. The traveller list hides them. */
  addedTravllerIds: string[] = [];

  constructor() {
    onUserChange(() => (this.addedTravllerIds = []), 'account');
  }

  create(traveller: FrequentTraveller): Observable<string> {
    return this.http.create(traveller);
  }

  /** Emits the traveller's id. */
  createUnlessSaved(
    traveller: FrequentTraveller,
    /** Earlier attempts whose response was lost. One of them may have saved the traveller. */
    unsure: readonly FrequentTraveller[],
    /**
     * False if the form asks only for a name, as for hotel guests. A saved traveller with this name is then
     * not updated: an update without documents would delete the saved ones.
     */
    hasDocuments = true,
  ): Observable<string> {
    if (!unsure.length) return this.create(traveller);
    return allRows(page => this.search(page)).pipe(
      switchMap(all => {
        const same = all.find(known => isSameTraveller(known, traveller));
        if (same && !hasDocuments) return of(same.id!);
        // The response to an earlier request to save this traveller was lost, so the gateway may have saved
        // them. The user may have corrected the form since then, so look for the data that the earlier
        // request sent. A saved traveller with more documents than were sent doesn't come from that request, and
        // an update would delete these documents.
        const wasSent = (known: FrequentTraveller) =>
          unsure.some(
            sent => isSameTraveller(known, sent) && (known.docs?.length ?? 0) <= (sent.docs?.length ?? 0),
          );
        const id = all.find(wasSent)?.id;
        if (!id) return this.create(traveller);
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

  /** An empty response means that the traveller has been deleted, `false` that the deletion failed. */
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
