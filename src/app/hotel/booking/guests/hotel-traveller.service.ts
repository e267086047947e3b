import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';
import type { FrequentTraveller } from '@app/people/records';

/** Between the rooms of a private trip and the pages on which their guests are chosen and edited. */
@Injectable({ providedIn: 'root' })
export class HotelTravellerService {
  private readonly logger = getLogger('HotelTravellerService');
  private readonly travellers$ = new Subject<FrequentTraveller[]>();
  private readonly editTraveller$ = new Subject<FrequentTraveller>();

  // Written by the rooms right before they open a page.
  /** Copies for the list to change. The rooms know an answer as theirs by this very list. */
  selectedTravellers: FrequentTraveller[] = [];
  /** As many guests have to be chosen. */
  roomCount = 1;
  /** Also written by the list, before it opens the editor. */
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

  /** Tells of a traveller whose new data the gateway has taken. */
  updateEditEmployee(record: FrequentTraveller): void {
    this.editTraveller$.next(record);
  }
}
