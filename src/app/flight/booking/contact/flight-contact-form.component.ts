import { Component, OnInit, inject, input, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { RouterService } from '@app/core/navigation/router.service';
import { ContactFieldsComponent, ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { ContactPerson, contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { CustomFieldRowComponent } from '@app/people/fields/custom-field-row/custom-field-row.component';
import { followCustomField } from '@app/people/fields/custom-field-row/follow-custom-field';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { injectFormView } from '@app/shared/ui/form-view';

/**
 * The part of the booking form with the contact, the notifications and the organisation's custom field. The
 * page reads `form`.
 */
@Component({
  selector: 'app-contact-form',
  imports: [
    CustomFieldRowComponent,
    ContactFieldsComponent,
    IonCheckbox,
    ReactiveFormsModule,
    ThrottleClickDirective,
  ],
  templateUrl: './flight-contact-form.component.html',
  styleUrl: './flight-contact-form.component.scss',
})
export class FlightContactFormComponent implements OnInit {
  /** The contact who is filled in when the form opens. */
  readonly contact = input<ContactPerson | null>();
  /** The settings of the organisation's custom field. Empty if the booking has no such field. */
  readonly config = input<{ customizeFieldConfig?: CustomizeFieldConfig | null } | null>();

  /**
   * Validates the contact's email address. The form for private trips of government users sets another rule.
   */
  readonly emailRule = input(Validators.email);

  private readonly router = inject(RouterService);
  private readonly field = inject(CustomDataService);

  readonly form = new FormGroup({
    ...contactControls(),
    customizeData: new FormControl(this.field.confirmedText, { nonNullable: true }),
    dynamicRequired: new FormControl<boolean | null>(null),
  });
  protected readonly rows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请填写联系人' },
    { control: 'email', title: '联系邮箱', placeholder: '请填写联系人邮箱' },
    { control: 'mobile', title: '联系手机', placeholder: '请填写联系人手机' },
  ];
  protected readonly isShowFlightDynamic = signal(false);
  protected readonly text = followCustomField(
    this.form.controls.customizeData,
    () => this.config()?.customizeFieldConfig,
    this.field,
  );

  constructor() {
    injectFormView(this.form);
  }

  ngOnInit(): void {
    this.form.controls.email.setValidators(this.emailRule());
    this.form.patchValue(contactOf(this.contact()));
  }

  /** Shows the error of every invalid field. */
  updateFormState(): void {
    FormUtils.markFormAsTouched(this.form);
  }

  protected goToCustomizeData(): void {
    void this.router.push('custom-field');
  }
}
