import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

export interface SelectedDoc {
  /** A `DocType`. */
  code: string;
  name: string;
}

/** Passes the kind of document chosen on the picker page to the page that opened it. */
@Injectable({ providedIn: 'root' })
export class DocService {
  private readonly selected = new Subject<SelectedDoc>();

  getDoc(): Observable<SelectedDoc> {
    return this.selected.asObservable();
  }

  updateSelectDoc(doc: SelectedDoc): void {
    this.selected.next(doc);
  }
}
