/*
 * Shows the insurance record that the order detail page has put into storage; nothing is requested
 * from the gateway here. The record is read once, when the page is created, and reaches the
 * template through the `entry` signal. Until then only the title bar and an empty content area
 * show. The tag looks green only for the status `Purchased`, a missing price reads as 0, and the
 * row for the policy number is left out if there is none.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { from } from 'rxjs';
import { IntFlightDataKeys } from '@app/core/constants/storage-keys';
import { StorageService } from '@app/core/session/storage.service';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { IntFlightInsuranceEntry } from '../../order-records';

/** The page that shows one insurance of an order and the passengers that it covers. */
@Component({
  selector: 'app-int-insurance-detail',
  imports: [AsyncPipe, DictValuePipe, IonContent, OrderRowComponent, PlainYuanPipe, TitleBarComponent],
  template: `
    <ion-header barTitle="保险详情" />
    <ion-content>
      @if (entry(); as insurance) {
        @let status = insurance.insuranceStatus | dictValue: 'InsuranceStatus' | async;
        <section class="mvr-card">
          <span class="mvr-tag" [class.waiting]="insurance.insuranceStatus !== 'Purchased'">{{
            status
          }}</span>
          <app-order-row label="保险信息">
            {{ insurance.unitPrice || 0 | plainYuan }}元{{
              insurance.insuranceTypeCode | dictValue: 'InsuranceType' | async
            }}
          </app-order-row>
          <app-order-row label="被保人">
            @for (person of insurance.passengerInfo; track $index) {
              <div>{{ person.name }} {{ person.insuranceCount }}份</div>
            }
          </app-order-row>
          @if (insurance.insuranceNumbers; as number) {
            <app-order-row label="保单号">{{ number }}</app-order-row>
          }
          <app-order-row label="理赔说明">
            <span class="claims">{{ insurance.insuranceDescription }}</span>
          </app-order-row>
          <app-order-row label="购买状态">{{ status }}</app-order-row>
        </section>
      }
    </ion-content>
  `,
  styles: `
    .mvr-tag {
      margin-bottom: 4px;
      background: #e6f6ee;
      color: var(--mvr-success-text);
    }
    .mvr-tag.waiting {
      background: var(--mvr-page);
      color: var(--mvr-text-2);
    }
    .claims {
      white-space: pre-line;
    }
  `,
})
export class IntInsuranceDetailPage {
  protected readonly entry = toSignal(
    from(inject(StorageService).getValue<IntFlightInsuranceEntry>(IntFlightDataKeys.insurance)),
  );
}
