/*
 * Holds one reactive form for the contact person, the special requests and the organisation's
 * custom field. The signed-in user's details are copied in at the start, and the user edits them
 * from there. The surrounding page doesn't get the form itself: it reads the values and the
 * validity through the public members, and calls `showErrors` to reveal what is missing. The
 * custom field is filled in on a page of its own.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import { ContactFieldsComponent, type ContactRow } from '@app/people/contact-fields/contact-fields.component';
import {
  type ContactPerson,
  contactControls,
  contactOf,
  isContactValid,
} from '@app/people/contact-fields/contact-form';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { CustomFieldRowComponent } from '@app/people/fields/custom-field-row/custom-field-row.component';
import { followCustomField } from '@app/people/fields/custom-field-row/follow-custom-field';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import type { CommonFlightPassengerConfig, IntFlightContact } from '../../booking-records';

/**
 * Section of the booking form with the contact person, special requests and the organisation's custom field.
 */
@Component({
  selector: 'app-common-contact',
  imports: [CommonInputRowComponent, ContactFieldsComponent, CustomFieldRowComponent, ReactiveFormsModule],
  template: `
    <app-contact-fields [form]="form" [rows]="rows">
      <app-common-input-row
        title="特殊需求"
        placeholder="请填写特殊需求"
        [formControl]="form.controls.specialNotes"
      />
      @if (config()?.customizeFieldConfig?.useCustomizeField) {
        <app-custom-field-row
          [config]="config()?.customizeFieldConfig"
          [text]="text()"
          (edit)="goToCustomizeData()"
        />
      }
    </app-contact-fields>
  `,
  styles: ':host { display: block }',
  host: { class: 'mvr-group' },
})
export class CommonContactComponent implements OnInit {
  /** The signed-in user, whose name, phone and email fill the form once at the start. */
  readonly contact = input<ContactPerson>();
  /** Says whether the organisation has added a field of its own to this form (`customizeFieldConfig`). */
  readonly config = input<CommonFlightPassengerConfig>();

  private readonly router = inject(RouterService);

  /**
   * The control names must match the fields of `IntFlightContact`, because `getContactInfo`
   * returns the form's value unchanged. `nonNullable` keeps the two added controls at type
   * `string`, with '' after a reset, so their getters need no null check.
   */
  protected readonly form = new FormGroup({
    ...contactControls(),
    specialNotes: new FormControl('', { nonNullable: true }),
    customizeData: new FormControl('', { nonNullable: true }),
  });
  protected readonly rows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请填写联系人' },
    { control: 'email', title: '联系邮箱', placeholder: '请填写联系人邮箱' },
    { control: 'mobile', title: '联系手机', placeholder: '请填写联系人手机' },
  ];
  /**
   * The settings are passed as a function, because the `config` input has no value yet while the
   * fields are being initialised. `inject` works here for the same reason that it would in the
   * constructor: field initialisers run in the injection context.
   */
  protected readonly text = followCustomField(
    this.form.controls.customizeData,
    () => this.config()?.customizeFieldConfig,
    inject(CustomDataService),
  );

  constructor() {
    injectFormView(this.form);
  }

  /**
   * Inputs are set by now, which they aren't in the constructor. Since this hook runs once, a
   * later change of `contact` doesn't overwrite what the user has typed.
   */
  ngOnInit(): void {
    this.form.patchValue(contactOf(this.contact()));
  }

  get contactValid(): boolean {
    return isContactValid(this.form);
  }
  get specialNotes(): string {
    return this.form.controls.specialNotes.value;
  }
  /**
   * `getRawValue` also includes disabled controls, which `value` would leave out. The result
   * contains `specialNotes` and `customizeData` too, the same texts that the separate getters
   * return; a blank field is '' and not undefined.
   */
  getContactInfo(): IntFlightContact {
    return this.form.getRawValue();
  }
  getCustomizeData(): string {
    return this.form.controls.customizeData.value;
  }

  /** Marks all fields as touched, so that each invalid field shows its error. */
  showErrors(): void {
    FormUtils.markFormAsTouched(this.form);
  }

  /**
   * The path must match the `custom-field` entry in the booking routes. That route is given
   * `CustomDataService`, the same service that `text` is built with.
   */
  protected goToCustomizeData(): void {
    void this.router.push('custom-field');
  }
}
