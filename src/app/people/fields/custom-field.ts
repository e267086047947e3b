import { inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';

/** What a booking form and the editor of the corporation's own field hand each other. */
export abstract class CustomField {
  /** The label that the corporation has chosen. */
  customizeFieldName = '';
  /** The text confirmed last. */
  customizeData = '';
  private readonly texts = new Subject<string>();

  constructor() {
    // Another identity may belong to another organisation.
    inject(StorageService).sessionChange$.subscribe(() => this.cleanup());
  }

  cleanup(): void {
    this.customizeFieldName = '';
    this.customizeData = '';
  }

  getEditCustomField(): Observable<string> {
    return this.texts.asObservable();
  }

  updateCustomFieldData(text: string): void {
    this.customizeData = text;
    this.texts.next(text);
  }
}
