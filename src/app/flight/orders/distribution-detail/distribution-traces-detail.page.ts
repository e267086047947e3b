/*
 * Shows the courier's tracking, which it takes from `PageDataService` instead of requesting it.
 * The stored record becomes a signal, and the list of steps is computed from that signal, so the
 * steps follow whenever a new record arrives. The template gets the steps together with a table of
 * icons.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { DistributionTracking } from '../../shared/order-records';
import { groupByState, trackStateIcon } from './delivery-traces';

/** The courier's tracking of an order's vouchers. */
@Component({
  selector: 'app-distribution-traces-detail',
  imports: [AsyncPipe, DictValuePipe, FormatDatePipe, IonContent, OrderRowComponent, TitleBarComponent],
  templateUrl: './distribution-traces-detail.page.html',
  styleUrl: './distribution-traces-detail.page.scss',
})
export class DistributionTracesDetailPage {
  /**
   * Undefined until the service emits a record, so readers must allow for a missing value.
   */
  protected readonly tracking = toSignal(
    inject(PageDataService).get<DistributionTracking>(FlightOrderDataKeys.traces),
  );
  /**
   * Without a record or its traces, an empty list is grouped, so the template always gets a result
   * of `groupByState`.
   */
  protected readonly steps = computed(() => groupByState(this.tracking()?.traces ?? []));
  /**
   * Typed with `undefined` as a possible value, so the template has to allow for a state without
   * an icon.
   */
  protected readonly icons: Readonly<Record<string, string | undefined>> = trackStateIcon;
}
