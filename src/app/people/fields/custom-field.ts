import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/**
 * A field that an organisation has added to its booking form. Passes its text between the form and the editor
 * page.
 */
export abstract class CustomField {
  /** The name that the organisation has given the field. */
  customizeFieldName = '';
  /** The text with which the editor page opens. */
  customizeData = '';
  /** The text that the user has saved for this booking. */
  confirmedText = '';
  private readonly texts = new Subject<string>();
  /**
   * The name of the field and its text in the last booking. If the field still has this name, the editor page
   * opens with this text in the next booking.
   */
  private last = { name: '', text: '' };

  constructor() {
    // Each organisation defines its own custom field, and the new identity may belong to another
    // organisation.
    onUserChange(() => {
      this.cleanup();
      this.last = { name: '', text: '' };
    });
  }

  /**
   * Called when a new booking starts. `last` stays: the editor page suggests its text for the new booking.
   */
  cleanup(): void {
    this.customizeFieldName = '';
    this.customizeData = '';
    this.confirmedText = '';
  }

  protected suggestLastText(name = ''): void {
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
