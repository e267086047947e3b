import { Observable, Subject } from 'rxjs';
import { forgetWithUser } from '@app/core/session/user-state';

/** What a booking form and the editor of the corporation's own field hand each other. */
export abstract class CustomField {
  /** The label that the corporation has chosen. */
  customizeFieldName = '';
  /** What the editor starts with. */
  customizeData = '';
  /** The text that the user has confirmed for this booking. */
  confirmedText = '';
  private readonly texts = new Subject<string>();

  constructor() {
    // Another identity may belong to another organisation.
    forgetWithUser(() => this.cleanup());
  }

  /** Each booking starts with this, or it would carry the text of the last one. */
  cleanup(): void {
    this.customizeFieldName = '';
    this.customizeData = '';
    this.confirmedText = '';
  }

  getEditCustomField(): Observable<string> {
    return this.texts.asObservable();
  }

  updateCustomFieldData(text: string): void {
    this.customizeData = text;
    this.confirmedText = text;
    this.texts.next(text);
  }
}
