import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** Passes the text of the corporation's own field between a booking form and the editor page. */
export abstract class CustomField {
  /** The label that the corporation has chosen. */
  customizeFieldName = '';
  /** The text that the editor starts with. */
  customizeData = '';
  /** The text that the user has confirmed for this booking. */
  confirmedText = '';
  private readonly texts = new Subject<string>();
  /** The text of the last booking. The editor starts with it if the field still has the same name. */
  private last = { name: '', text: '' };

  constructor() {
    // Another identity may belong to another organisation.
    onUserChange(() => {
      this.cleanup();
      this.last = { name: '', text: '' };
    });
  }

  /** Called when a booking starts, or it would have the text of the last one. */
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
