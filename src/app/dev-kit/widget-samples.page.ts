/*
 * Shows small widgets such as the date strip, the code buttons, the grid and the error states. The
 * code buttons get observables that stand in for a request which succeeds, fails, stays without a
 * value or answers at once. The selected date is kept here, and `changeDate` either accepts a new
 * one or tells the strip to go back.
 */
import { Component, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EMPTY, of, throwError, timer } from 'rxjs';
import { map, switchMap } from 'rxjs/operators';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ButtonSmscodeComponent } from '@app/shared/ui/button-smscode/button-smscode.component';
import { CountDownTextComponent } from '@app/shared/ui/count-down-text/count-down-text.component';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { StatusInfo } from '@app/shared/ui/error-status/status-info';
import { GridSelectComponent } from '@app/shared/ui/grid-select/grid-select.component';
import { OrvoDatePickBarComponent } from '@app/shared/ui/orvo-app-date-pick-bar/orvo-date-pick-bar.component';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { OrvoTextComponent } from '@app/shared/ui/orvo-text/orvo-text.component';
import { SmsCodeButtonComponent } from '@app/shared/ui/sms-code-btn/sms-code-button.component';

@Component({
  selector: 'app-widget-samples',
  imports: [
    ButtonSmscodeComponent,
    CountDownTextComponent,
    DesensitizationTextComponent,
    ErrorStatusComponent,
    GridSelectComponent,
    IonContent,
    OrvoDatePickBarComponent,
    OrvoImgComponent,
    OrvoSearchBarComponent,
    OrvoTextComponent,
    SmsCodeButtonComponent,
    TitleBarComponent,
  ],
  templateUrl: './widget-samples.page.html',
})
export class WidgetSamplesPage {
  /**
   * Fixed when the page is created, so it does not move on at midnight.
   */
  protected readonly today = dayjs().format('YYYY-MM-DD');
  protected readonly date = signal(dayjs().add(5, 'day').format('YYYY-MM-DD'));
  protected readonly picture = 'assets/imgs/default/hotel-empty.png';
  protected readonly searched = signal('');
  /**
   * Mixes strings with one object, so the grid also needs `cityName` to get a label.
   */
  protected readonly cities = ['北京', '上海', '呼和浩特', '西双版纳傣族自治州', { value: '广州' }, '深圳'];
  protected readonly city = signal('');
  protected readonly statusKeys = Object.keys(StatusInfo);
  protected readonly status = signal('network');
  protected readonly codeResult = signal<{ coolDownTime: number } | undefined>(undefined);

  /**
   * Emits 60 once, 600 ms after each subscription. It is cold, so every press of a button that
   * subscribes starts a new wait.
   */
  protected readonly sending = timer(600).pipe(map(() => 60));
  /**
   * A function, unlike its neighbours, that builds a new observable per call. It fails after 600
   * ms and never emits a value.
   */
  protected readonly failing = () =>
    timer(600).pipe(
      switchMap(() => throwError(() => new AppError(ErrorType.business, 1, '验证码发送过于频繁'))),
    );
  /**
   * Completes without a value, so a subscriber gets neither a result nor an error.
   */
  protected readonly silent = EMPTY;
  /**
   * Emits 3 during the subscribe call itself, before any waiting state can be drawn.
   */
  protected readonly instant = of(3);

  /**
   * Throws if read before the view exists, so it is used only in an event handler.
   */
  private readonly dates = viewChild.required(OrvoDatePickBarComponent);

  protected cityName(city: string | { value: string }): string {
    return typeof city === 'string' ? city : city.value;
  }

  /** Refuses weekends, to show how the date strip selects the old date again. */
  protected changeDate(date: string): void {
    // `day()` counts from Sunday as 0 to Saturday as 6. On refusal the `date` signal has not
    // changed and would tell the strip nothing, hence the direct call.
    if ([0, 6].includes(dayjs(date).day())) this.dates().resetSelectDate(this.date());
    else this.date.set(date);
  }

  protected sendCode(): void {
    // Each call sets a new object, so the signal notifies its readers again although the time is
    // 10 once more.
    setTimeout(() => this.codeResult.set({ coolDownTime: 10 }), 600);
  }
}
