// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { CreditPayComponent } from '@app/payment/credit-pay/credit-pay.component';
import { PolicyInfoComponent } from '@app/policy/policy-info/policy-info.component';
import { DingtalkEmployeeConfirmComponent } from '@app/auth/dingtalk-employee-confirm/dingtalk-employee-confirm.component';
import { InvitationComponent } from '@app/auth/invitation/invitation.component';
import { AddressPickerComponent } from '@app/people/addresses/address-picker/address-picker.component';
import { AirlinePickerComponent } from '@app/people/fields/airline-picker/airline-picker.component';
import { RolePickerComponent } from '@app/auth/role-picker/role-picker.component';
import { VerifyCodeComponent } from '@app/auth/verify-code/verify-code.component';
import { GlobalErrorComponent } from '@app/core/feedback/global-error/global-error.component';
import { ServerNumbersComponent } from '@app/mine/tel/server-numbers/server-numbers.component';
import { DocPickerModalComponent } from '@app/people/travellers/doc-picker-modal/doc-picker-modal.component';
import { AlertWindowComponent } from '../alert-window/alert-window.component';
import { CallButtonComponent } from '../call-button/call-button.component';
import { CityIndexBarComponent } from '../city-index-bar/city-index-bar.component';
import { CityIndexBarItemDirective } from '../city-index-bar/city-index-bar-item.directive';
import { CommonMessageWindowComponent } from '../common-message-window/common-message-window.component';
import { OrvoCalendarComponent } from '../orvo-calendar/orvo-calendar.component';
import { CalendarMonthComponent } from '../orvo-calendar/calendar-month.component';
import { SlideCoverComponent } from '../slide-cover/slide-cover.component';

const widgets = [
  AddressPickerComponent,
  AirlinePickerComponent,
  AlertWindowComponent,
  CalendarMonthComponent,
  CallButtonComponent,
  CityIndexBarComponent,
  CityIndexBarItemDirective,
  CommonMessageWindowComponent,
  CreditPayComponent,
  DingtalkEmployeeConfirmComponent,
  DocPickerModalComponent,
  GlobalErrorComponent,
  InvitationComponent,
  OrvoCalendarComponent,
  PolicyInfoComponent,
  RolePickerComponent,
  ServerNumbersComponent,
  SlideCoverComponent,
  VerifyCodeComponent,
];

@NgModule({ imports: widgets, exports: widgets })
export class SharedComponentsModule {}
