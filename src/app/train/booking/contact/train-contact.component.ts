import { Component, OnInit, input } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { ContactFieldsComponent, type ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { type ContactPerson, contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import type { TrainContactInfo } from '../../booking-records';

/**
 * Section with the contact person of a train order. For a new booking, the user fills it in. For a ticket
 * change, it shows the contact person of the existing order and can't be edited.
 */
@Component({
  selector: 'app-train-contact',
  imports: [CommonInputRowComponent, ContactFieldsComponent],
  template: `
    @if (isChange()) {
      <app-common-input-row readonly placeholder="" title="联系人" [value]="contactInfo()?.name" />
      <app-common-input-row readonly placeholder="" title="手机号码" [value]="contactInfo()?.mobile" />
      <app-common-input-row readonly placeholder="" title="联系邮箱" [value]="contactInfo()?.email" />
    } @else {
      <app-contact-fields [form]="form" [rows]="rows" />
    }
  `,
  host: { class: 'mvr-group', style: 'display: block' },
})
export class TrainContactComponent implements OnInit {
  /** The signed-in user, whose name, phone and email fill the form once at the start. */
  readonly user = input<ContactPerson>();
  readonly isChange = input(false);
  readonly contactInfo = input<Partial<TrainContactInfo>>();

  readonly form = new FormGroup(contactControls());
  protected readonly rows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请输入联系人姓名', isRequired: true },
    {
      control: 'mobile',
      title: '联系电话',
      placeholder: '请输入联系电话',
      isRequired: true,
      errors: { required: '请输入联系电话', pattern: '手机号格式错误' },
    },
    {
      control: 'email',
      title: '联系邮箱',
      placeholder: '请输入联系邮箱',
      errors: { pattern: '邮箱格式错误' },
    },
  ];

  constructor() {
    injectFormView(this.form);
  }

  ngOnInit(): void {
    this.form.patchValue(contactOf(this.user()));
  }

  /** Marks all fields as touched, so that each invalid field shows its error. */
  validate(): void {
    FormUtils.markFormAsTouched(this.form);
  }

  getContactInfo(): TrainContactInfo {
    this.validate();
    return { ...this.form.getRawValue(), ...(this.isChange() && this.contactInfo()) };
  }
}
