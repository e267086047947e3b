import { Component, booleanAttribute, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { switchMap } from 'rxjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { DocField, isDocFieldVisible } from '@app/shared/format/documents/traveller-documents';
import { ErrorTexts, shownError } from '@app/shared/format/forms/error-texts';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';

/**
 * The form fields that a kind of document needs besides its number, such as the expiry date. Rows between the
 * component's tags are shown above these fields, or below them if they are marked `last`.
 */
@Component({
  selector: 'app-document-details',
  imports: [DateFieldComponent, DictSelectComponent, FormItemComponent, ReactiveFormsModule],
  templateUrl: './document-details.component.html',
  styles: ':host { display: block }',
})
export class DocumentDetailsComponent {
  /** Must contain `docType` and the controls of all `DocField`s. */
  readonly form = input.required<FormGroup>();
  /** The fields to show, whatever the kind of document. Without this input, the kind decides. */
  readonly fields = input<readonly DocField[]>();
  readonly isRequired = input(false, { transform: booleanAttribute });
  readonly expiryPlaceholder = input.required<string>();
  readonly lastBirthday = input(chineseToday());
  readonly texts = input<Partial<Record<DocField, ErrorTexts>>>({});

  protected readonly today = chineseToday();
  private readonly changed = toSignal(toObservable(this.form).pipe(switchMap(form => form.events)));

  protected isShown(field: DocField): boolean {
    this.changed();
    return this.fields()?.includes(field) ?? isDocFieldVisible(this.form().get('docType')?.value, field);
  }

  protected errorOf(field: DocField): string {
    return shownError(this.form().get(field), this.texts()[field]);
  }
}
