import { Component, input } from '@angular/core';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { dayFromToday } from '@app/shared/format/dates/day-text';
import type { DocField } from '@app/shared/format/documents/traveller-documents';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { DocumentDetailsComponent } from '../fields/document-details/document-details.component';

/**
 * The form fields for a new colleague's document. A page can insert its own field for the kind of document, and
 * fields marked `last` at the end.
 */
@Component({
  selector: 'app-new-colleague-document',
  imports: [
    DictSelectComponent,
    DocumentDetailsComponent,
    FormItemComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
  ],
  template: `
    <section class="mvr-group" [formGroup]="form()">
      <app-document-details
        [expiryPlaceholder]="expiryPlaceholder()"
        [form]="form()"
        [fields]="fields()"
        [lastBirthday]="lastBirthday"
      >
        <ng-content>
          <app-form-item label="证件类型">
            <app-dict-select
              formControlName="docType"
              dictType="DocType"
              interface="alert"
              placeholder="请选择证件类型"
            />
          </app-form-item>
        </ng-content>
        <app-form-item label="证件编号" [error]="numberError()">
          <app-orvo-input
            formControlName="docNo"
            placeholder="请填写证件编号"
            printed="number"
            [maxlength]="30"
          />
        </app-form-item>
        <ng-content select="[last]" ngProjectAs="[last]" />
      </app-document-details>
    </section>
  `,
  styles: ':host { display: block }',
})
export class NewColleagueDocumentComponent {
  readonly form = input.required<FormGroup>();
  /** The fields to show, whatever the kind of document. Without this input, the kind decides. */
  readonly fields = input<readonly DocField[]>();
  readonly expiryPlaceholder = input('请选择日期');
  readonly numberError = input('');
  protected readonly lastBirthday = dayFromToday(0, -12);
}
