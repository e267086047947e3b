import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

export interface SelectedDoc {
  /** A value of `DocType`. */
  code: string;
  name: string;
}

/** Returns the selected kind of document to the page that opened the list of kinds. */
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
