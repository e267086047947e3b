/*
 * Shows the form widgets around one reactive form whose fields start partly filled. `fill` puts in
 * values that break some rules, and `submit` makes the errors visible without sending anything.
 */
import { Component, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, ValidatorFn, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { AppRegex } from '@app/core/constants';
import { required } from '@app/shared/format/forms/blanks';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';

/**
 * With `nonNullable` a reset goes back to the starting value instead of `null`, and the value type
 * stays `string`. Validators are optional: `department` has none and is valid with any text.
 */
const field = (value: string, ...validators: ValidatorFn[]) =>
  new FormControl(value, { nonNullable: true, validators });

@Component({
  selector: 'app-form-samples',
  imports: [
    CommonInputRowComponent,
    DictSelectComponent,
    FormItemComponent,
    InputValidationComponent,
    IonButton,
    IonContent,
    IonToggle,
    OrvoInputComponent,
    ReactiveFormsModule,
    TitleBarComponent,
  ],
  templateUrl: './form-samples.page.html',
})
export class FormSamplesPage {
  protected readonly form = new FormGroup({
    name: field('', required),
    mobile: field('13800138000', Validators.pattern(AppRegex.mobile)),
    email: field('', required, Validators.email),
    gender: field('Male'),
    department: field(''),
    address: field(
      '内蒙古自治区呼伦贝尔市鄂温克族自治旗巴彦托海镇民族路与团结大街交叉口东北侧商务中心十二层',
    ),
    document: field(''),
    code: field('', required),
  });
  protected readonly hidden = signal<string[]>([]);

  protected fill(): void {
    // `patchValue` leaves the unnamed fields alone and marks nothing as touched or dirty. The
    // email `a` fails `Validators.email`, and the code is emptied again, so errors are ready for
    // `submit`.
    this.form.patchValue({ name: '欧阳', mobile: '123', email: 'a', department: '市场部', code: '' });
  }

  protected submit(): void {
    this.form.markAllAsTouched();
    // Angular can mark all controls as touched in one call, but dirty is set here one by one. The
    // validity update makes each control emit its value and status again even if neither changed,
    // so widgets that listen for these can redraw their errors.
    for (const control of Object.values(this.form.controls)) {
      control.markAsDirty();
      control.updateValueAndValidity();
    }
  }
}
