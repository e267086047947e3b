import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { switchMap } from 'rxjs';
import { DocType } from '@app/core/constants';
import { DocumentChoiceComponent } from '@app/people/fields/document-choice/document-choice.component';
import { DocumentDetailsComponent } from '@app/people/fields/document-details/document-details.component';
import { ErrorTexts, shownError } from '@app/shared/format/forms/error-texts';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import type { DocumentEditing } from './document-editing';
import type { DocumentForm } from './document-form';

const texts = {
  birthday: { required: '请选择出生日期' },
  docExpiredDate: { required: '请选择有效期' },
  nationality: { required: '请选择国家或地区' },
  gender: { required: '请选择性别' },
};

/**
 * The document and mobile number of a passenger, with the personal details that this kind of document needs.
 */
@Component({
  selector: 'app-document-fields',
  imports: [
    DictSelectComponent,
    DocumentChoiceComponent,
    DocumentDetailsComponent,
    FormItemComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './document-fields.component.html',
  styles: `
    :host {
      display: block;
    }
    .fixed {
      margin-right: 8px;
    }
  `,
})
export class DocumentFieldsComponent {
  readonly editing = input.required<DocumentEditing>();
  /** Kinds of document to choose from; all if empty. */
  readonly kinds = input<readonly string[]>([]);
  /** Error texts for invalid document numbers, in place of the general ones. */
  readonly numberErrors = input<ErrorTexts>();

  protected readonly form = computed(() => this.editing().form);
  protected readonly texts = texts;
  protected readonly numberTexts = computed(() => {
    this.changed();
    const { otherCard, ...texts } = this.numberErrors() ?? {};
    // The text for `otherCard` says that a document number has 5 to 15 characters. Residence booklets may
    // have 18, so for them this text is left out, and the one from the validator shows.
    const isBooklet = this.form().getRawValue().docType === DocType.residenceBooklet;
    return { ...texts, ...(!isBooklet && otherCard && { otherCard }), required: '请填写证件号' };
  });
  protected readonly mobileTexts = { pattern: '请输入正确的11位手机号' };
  private readonly changed = toSignal(toObservable(this.form).pipe(switchMap(form => form.events)));

  protected readonly choices = computed(() => {
    this.changed();
    return this.editing().choices();
  });

  protected errorOf(field: keyof DocumentForm['controls'], words?: ErrorTexts): string {
    this.changed();
    return shownError(this.form().controls[field], words);
  }
}
