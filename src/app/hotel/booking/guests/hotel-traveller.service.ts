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

  /**
   * The guests whom the user has chosen so far. A booking form sets this list when it opens the page to
   * choose guests. Several forms can be open, and all of them receive the newly chosen guests. A form ignores
   * these unless this is still the same array (`===`) that the form has set. So never assign a copy.
   */
  selectedTravellers: FrequentTraveller[] = [];
  /** How many guests the user must choose: one for each room. */
  roomCount = 1;
  /** The traveller to edit. Set by the page that opens the editor: the booking form or the traveller list. */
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

  /**
   * Updates a traveller in the open booking forms and on the page with the user's travellers. Called once the
   * gateway has saved the changes.
   */
  updateEditEmployee(record: FrequentTraveller): void {
    this.editTraveller$.next(record);
  }
}
