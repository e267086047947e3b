import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** The app uses only `defaultTypeIndex`. `HotelSearchService` has the search conditions. */
@Injectable({ providedIn: 'root' })
export class SearchConditionService {
  private readonly conditions = new Subject<unknown>();

  /** The index of the metro line whose stations the page "side-selector" shows first. */
  defaultTypeIndex = 0;

  getSearchCondition(): Observable<unknown> {
    return this.conditions.asObservable();
  }

  updateSearchCondition(condition?: unknown): void {
    this.conditions.next(condition);
  }
}
