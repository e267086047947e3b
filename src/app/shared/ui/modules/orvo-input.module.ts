import { NgModule } from '@angular/core';
import { InputValidationComponent } from '../input-validation/input-validation.component';
import { SmsCodeButtonComponent } from '../sms-code-btn/sms-code-button.component';

const widgets = [InputValidationComponent, SmsCodeButtonComponent];

@NgModule({ imports: widgets, exports: widgets })
export class OrvoInputModule {}
