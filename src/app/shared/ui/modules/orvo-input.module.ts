// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { CustomBackButtonComponent } from '../custom-back-button/custom-back-button.component';
import { InputValidationComponent } from '../input-validation/input-validation.component';
import { OrvoInputComponent } from '../orvo-input/orvo-input.component';
import { SmsCodeButtonComponent } from '../sms-code-btn/sms-code-button.component';

const widgets = [
  CustomBackButtonComponent,
  InputValidationComponent,
  OrvoInputComponent,
  SmsCodeButtonComponent,
];

@NgModule({ imports: widgets, exports: widgets })
export class OrvoInputModule {}
