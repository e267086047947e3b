import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';
import type { FrequentTraveller } from '@app/people/records';

/** Passes data between the guest list of a private trip and the pages that choose and edit guests. */
@Injectable({ providedIn: 'root' })
export class HotelTravellerService {
  private readonly logger = getLogger('HotelTravellerService');
  private readonly travellers$ = new Subject<FrequentTraveller[]>();
  private readonly editTraveller$ = new Subject<FrequentTraveller>();

  // Written by the guest list right before it opens a page.
  /** Copies that the traveller list may change. The guest list recognises its own results by this array. */
  selectedTravellers: FrequentTraveller[] = [];
  /** The number of guests to choose. */
  roomCount = 1;
  /** Also written by the traveller list, before it opens the editor. */
  editTraveller?: FrequentTraveller;

  constructor() {
    onUserChange(() => {
      this.selectedTravellers = [];
      this.roomCount = 1;
      this.editTraveller = undefined;
    });
  }

  getTravellers(): Observable<FrequentTraveller[]> {
    return this.travellers$.asObservable();
  }

  getEditTraveller(): Observable<FrequentTraveller> {
    return this.editTraveller$.asObservable();
  }

  updateFrequentTravellers(list: FrequentTraveller[]): void {
    this.logger.info(
      'updateFrequentTravellers',
      list.map(({ id }) => id),
    );
    this.travellers$.next(list);
  }

  /** Called when the gateway has saved the traveller. */
  updateEditEmployee(record: FrequentTraveller): void {
    this.editTraveller$.next(record);
  }
}
