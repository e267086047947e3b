/*
 * Collects the contact of a booking in one reactive form, which the page around it reads and
 * checks. Three sources write to this form: the `contact` input at the start, the `config` input
 * through an effect that makes the organisation's field required or optional, and the stream of
 * `CustomDataService`, which delivers that field's text. The text isn't typed here:
 * `goToCustomizeData` opens the route for it, and `text` mirrors the control as a signal.
 */
import { Component, OnInit, effect, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { RouterService } from '@app/core/navigation/router.service';
import { ContactFieldsComponent, ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { ContactPerson, contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { injectFormView } from '@app/shared/ui/form-view';

/** The contact of a flight booking, its wish for notices, and the organisation's own field. The page reads `form`. */
@Component({
  selector: 'app-contact-form',
  imports: [
    CommonInputRowComponent,
    ContactFieldsComponent,
    IonCheckbox,
    ReactiveFormsModule,
    ThrottleClickDirective,
  ],
  templateUrl: './flight-contact-form.component.html',
  styleUrl: './flight-contact-form.component.scss',
})
export class FlightContactFormComponent implements OnInit {
  /** Fills the form once, at the start. */
  readonly contact = input<ContactPerson | null>();
  /** The booking policy; private trips have none. */
  readonly config = input<{ customizeFieldConfig?: CustomizeFieldConfig | null } | null>();

  private readonly router = inject(RouterService);
  private readonly field = inject(CustomDataService);

  /**
   * `customizeData` starts with the text that the service already holds, so a form that is created
   * anew doesn't lose it. `dynamicRequired` starts as null, which is neither yes nor no.
   */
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
  /**
   * `valueChanges` emits nothing on subscription, so without `initialValue` the signal would be
   * undefined until the first change.
   */
  protected readonly text = toSignal(this.form.controls.customizeData.valueChanges, {
    initialValue: this.field.confirmedText,
  });

  constructor() {
    injectFormView(this.form);
    const { customizeData } = this.form.controls;
    // Runs again whenever the policy changes. `setValidators` alone leaves the old validity in
    // place, hence the call of `updateValueAndValidity`. Without a policy, or with the field
    // switched off, the text is optional even if it is marked as required.
    effect(() => {
      const field = this.config()?.customizeFieldConfig;
      const isRequired = !!field?.useCustomizeField && !!field.customizeFieldRequired;
      customizeData.setValidators(isRequired ? Validators.required : null);
      customizeData.updateValueAndValidity();
    });
    // `takeUntilDestroyed` without an argument works only in an injection context, so this
    // subscription has to stay in the constructor.
    this.field
      .getEditCustomField()
      .pipe(takeUntilDestroyed())
      .subscribe(text => customizeData.setValue(text));
  }

  ngOnInit(): void {
    // Inputs have no values yet in the constructor, so this is the earliest place to read
    // `contact`.
    this.form.patchValue(contactOf(this.contact()));
  }

  /** Lets every field that is not right say so. */
  updateFormState(): void {
    FormUtils.markFormAsTouched(this.form);
  }

  protected goToCustomizeData(): void {
    void this.router.push('custom-field');
  }
}
