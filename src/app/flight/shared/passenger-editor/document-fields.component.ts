/*
 * Shows the form group that the parent passes in and works out which fields appear and which error
 * texts they get. A form control's state is not a signal, so the form's events are turned into
 * one. The error texts and the visibility check both read that signal first, and so follow each
 * edit.
 */
import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { switchMap } from 'rxjs';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { DocRules } from '@app/shared/format/documents/doc-rules';
import { errorText } from '@app/shared/format/forms/error-texts';
import type { ErrorTexts } from '@app/shared/format/forms/error-texts';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import type { DocumentForm } from './document-form';

/**
 * A control without an entry here, such as `docType`, has no words of its own.
 */
const texts: Partial<Record<keyof DocumentForm['controls'], ErrorTexts>> = {
  docNo: { required: '请填写证件号' },
  birthday: { required: '请选择出生日期' },
  docExpiredDate: { required: '请选择有效期', expired: '请选择有效期' },
  nationality: { required: '请选择国家或地区' },
  gender: { required: '请选择性别' },
  mobile: { pattern: '请输入正确的11位手机号' },
};

/** The document of a passenger, with as much about the person as its kind asks for, and the mobile number. */
@Component({
  selector: 'app-document-fields',
  imports: [
    DateFieldComponent,
    DictSelectComponent,
    FormItemComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './document-fields.component.html',
  styles: ':host { display: block }',
})
export class DocumentFieldsComponent {
  readonly form = input.required<DocumentForm>();
  /** All there are, if empty. */
  readonly kinds = input<readonly string[]>([]);
  /** Special words for wrong numbers. */
  readonly numberErrors = input<ErrorTexts>();

  /**
   * Set once on creation: a form left open past midnight keeps the earlier day.
   */
  protected readonly today = DateUtils.getYearMmDd(dayjs());
  /**
   * `switchMap` drops the events of the previous form when the parent passes another one.
   */
  private readonly changed = toSignal(toObservable(this.form).pipe(switchMap(form => form.events)));
  protected readonly errors = computed(() => {
    // Read only for the dependency. Without it the computed value would stay cached while controls
    // are edited or touched.
    this.changed();
    return Object.fromEntries(
      Object.entries(this.form().controls).map(([name, control]) => {
        // The later spread wins: if `numberErrors` also has `required`, the text from `texts` is
        // shown for `docNo`.
        const words = { ...(name === 'docNo' && this.numberErrors()), ...texts[name as keyof typeof texts] };
        // An untouched control gets an empty text, so an untouched form shows no errors.
        return [name, (control.touched && errorText(control.errors, words)) || ''];
      }),
    );
  });

  protected isShown(field: string): boolean {
    // Makes the template check again after the document kind changes, since `docType.value` is a
    // plain property.
    this.changed();
    return DocRules.isDocFieldVisible(this.form().controls.docType.value, field);
  }
}
