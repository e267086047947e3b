import { NgModule } from '@angular/core';
import { AlertWindowComponent } from '../alert-window/alert-window.component';
import { CommonMessageWindowComponent } from '../common-message-window/common-message-window.component';
import { OrvoCalendarComponent } from '../orvo-calendar/orvo-calendar.component';
import { CalendarMonthComponent } from '../orvo-calendar/calendar-month.component';
import { SlideCoverComponent } from '../slide-cover/slide-cover.component';

// Windows and pickers, also those that live with their area.
const widgets = [
  AlertWindowComponent,
  CommonMessageWindowComponent,
  OrvoCalendarComponent,
  CalendarMonthComponent,
  SlideCoverComponent,
];

@NgModule({ imports: widgets, exports: widgets })
export class SharedComponentsModule {}
