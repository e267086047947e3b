import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** What pages of the hotel searches tell each other besides the search itself. */
@Injectable({ providedIn: 'root' })
export class SearchConditionService {
  private readonly conditions = new Subject<unknown>();

  /** The metro line that opens first. */
  defaultTypeIndex = 0;

  getSearchCondition(): Observable<unknown> {
    return this.conditions.asObservable();
  }

  updateSearchCondition(condition?: unknown): void {
    this.conditions.next(condition);
  }
}
