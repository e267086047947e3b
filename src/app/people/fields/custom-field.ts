import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** What a booking form and the editor of the corporation's own field hand each other. */
export abstract class CustomField {
  /** The label that the corporation has chosen. */
  customizeFieldName = '';
  /** What the editor starts with. */
  customizeData = '';
  /** The text that the user has confirmed for this booking. */
  confirmedText = '';
  private readonly texts = new Subject<string>();
  /** The next booking often wants the same: its editor starts with this, if the field still is the same one. */
  private last = { name: '', text: '' };

  constructor() {
    // Another identity may belong to another organisation.
    onUserChange(() => {
      this.cleanup();
      this.last = { name: '', text: '' };
    });
  }

  /** Each booking starts with this, or it would carry the text of the last one. */
  cleanup(): void {
    this.customizeFieldName = '';
    this.customizeData = '';
    this.confirmedText = '';
  }

  protected open(name = ''): void {
    this.customizeFieldName = name;
    this.customizeData = name === this.last.name ? this.last.text : '';
  }

  getEditCustomField(): Observable<string> {
    return this.texts.asObservable();
  }

  updateCustomFieldData(text: string): void {
    this.customizeData = text;
    this.confirmedText = text;
    this.last = { name: this.customizeFieldName, text };
    this.texts.next(text);
  }
}
