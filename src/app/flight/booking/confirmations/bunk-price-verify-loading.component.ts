import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { switchMap, take, timer } from 'rxjs';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';
import type { FlightOrderDetail } from '../../shared/order-records';

/**
 * The window that lists what the gateway checks before a payment. `FlightPrepayValidationService` opens it,
 * and closes it when the check has ended.
 */
@Component({
  selector: 'app-bunk-price-verify-loading',
  imports: [
    AsyncPipe,
    DictValuePipe,
    FormatDatePipe,
    FormatDayPipe,
    IonIcon,
    IonSpinner,
    NoticeCardComponent,
  ],
  templateUrl: './bunk-price-verify-loading.component.html',
  styleUrl: './bunk-price-verify-loading.component.scss',
  host: { class: 'mvr-overlay' },
})
export class BunkPriceVerifyLoadingComponent {
  readonly order = input<FlightOrderDetail>();

  protected readonly isRoundTrip = computed(() => this.order()?.routeType === 'RoundTrip');
  protected readonly flights = computed(() => this.order()?.routes.map(route => route.segments[0]) ?? []);

  /**
   * The last line with a tick, counted from 0: one more each second. Each flight has three lines, and the
   * passengers have one.
   */
  protected readonly lastTickedLine = toSignal(
    toObservable(this.flights).pipe(
      switchMap(flights => timer(1000, 1000).pipe(take(flights.length ? 3 * flights.length + 1 : 0))),
    ),
    { initialValue: 0 },
  );

  protected isDone(route: number, line: number): boolean {
    return this.lastTickedLine() >= (route === 1 ? 3 : 0) + line;
  }
}
