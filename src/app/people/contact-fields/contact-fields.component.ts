import { Component, input } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { AppConstants } from '@app/core/constants/lists';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { ErrorTexts, listErrorTexts } from '@app/shared/format/forms/error-texts';
import type { Contact } from './contact-form';

export interface ContactRow {
  control: keyof Contact;
  title: string;
  placeholder: string;
  errors?: ErrorTexts;
  isRequired?: boolean;
}

const keyboards = { name: 'text', mobile: 'tel', email: 'email' } as const;

/**
 * The form fields for the contact of a booking. `rows` sets their order and texts, which depend on the
 * product. A page can put its own content between the tags of this component. This content appears below the
 * fields. An element with the attribute `rowEnd` appears at the right end of the last field instead.
 */
@Component({
  selector: 'app-contact-fields',
  imports: [CommonInputRowComponent, ReactiveFormsModule],
  template: `
    <h2>联系人信息</h2>
    <ng-container [formGroup]="form()">
      @for (row of rows(); track row.control) {
        <app-common-input-row
          [formControlName]="row.control"
          [title]="row.title"
          [isRequired]="!!row.isRequired"
          [placeholder]="row.placeholder"
          [type]="keyboards[row.control]"
          [maxlength]="row.control === 'mobile' ? AppConstants.maxMobileLength : null"
          [errorConfig]="row.errors ?? errorTexts"
        >
          @if ($last) {
            <span class="end"><ng-content select="[rowEnd]" /></span>
          }
        </app-common-input-row>
      }
    </ng-container>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      background: var(--mvr-card);
    }
    h2 {
      padding: 14px 16px 4px;
    }
  `,
})
export class ContactFieldsComponent {
  /** Must contain the controls that `contactControls` creates. */
  readonly form = input.required<FormGroup>();
  readonly rows = input.required<readonly ContactRow[]>();
  protected readonly keyboards = keyboards;
  protected readonly AppConstants = AppConstants;
  protected readonly errorTexts = listErrorTexts;
}
