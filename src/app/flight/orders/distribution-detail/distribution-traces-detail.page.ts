import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageDataService } from '@app/core/session/page-data.service';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import type { DistributionTracking } from '../../shared/order-records';
import { groupByState, trackStateIcon, tracesCacheKey } from './delivery-traces';

/** Where the courier was with the vouchers of an order. */
@Component({
  selector: 'app-distribution-traces-detail',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DictValuePipe,
    FormatDatePipe,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    OrderRowComponent,
  ],
  templateUrl: './distribution-traces-detail.page.html',
  styleUrl: './distribution-traces-detail.page.scss',
})
export class DistributionTracesDetailPage {
  protected readonly tracking = toSignal(inject(PageDataService).get<DistributionTracking>(tracesCacheKey));
  protected readonly steps = computed(() => groupByState(this.tracking()?.traces ?? []));
  protected readonly icons: Readonly<Record<string, string | undefined>> = trackStateIcon;
}
