/*
 * Shows the insurance details of the passengers of one train order. The order comes from storage,
 * where the previous page has to put it before it opens this one. Two computed signals take the
 * route and the insured passengers from it, and the template combines them into cards. The
 * template translates the codes for insurance type, status and document type with `dictValue`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { from } from 'rxjs';
import { TrainDataKeys } from '@app/core/constants';
import { StorageService } from '@app/core/session/storage.service';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { TrainInsuranceHandover } from '../../order-records';

/** The insurance page of an order, with a card for each insured passenger. */
@Component({
  selector: 'app-train-order-insurance',
  imports: [
    AsyncPipe,
    DesensitizationTextComponent,
    DictValuePipe,
    IonContent,
    OrderRowComponent,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="保险详情" />
    <ion-content>
      @for (item of insured(); track $index) {
        @let insurance = item.insurance;
        <section class="mvr-card">
          <h2>{{ insurance.insuranceTypeCode | dictValue: 'InsuranceType' | async }}</h2>
          <p class="mvr-between">
            <span>{{ route()?.departureStationName }}-{{ route()?.arrivalStationName }}</span>
            <span class="mvr-tag" [class]="purchasedClass(insurance.insuranceStatus)">
              {{ insurance.insuranceStatus | dictValue: 'InsuranceStatus' | async }}
            </span>
          </p>
          <app-order-row label="被保人">{{ item.passenger.passengerName }}</app-order-row>
          <app-order-row label="证件类型">
            {{ item.passenger.docType | dictValue: 'TrainDocType' | async }}
          </app-order-row>
          <app-order-row label="证件号码">
            <desensitization-text
              [text]="item.passenger.docNo"
              [cipherText]="item.passenger.docNoCiphertext"
            />
          </app-order-row>
          @if (insurance.insuranceNumbers; as number) {
            <app-order-row label="保单号">{{ number }}</app-order-row>
          }
          <h3>理赔说明</h3>
          <p class="claims">{{ insurance.insuranceDescription }}</p>
        </section>
      }
    </ion-content>
  `,
  styles: `
    p {
      margin: 4px 0 8px;
      padding-bottom: 8px;
      border-bottom: 1px solid var(--mvr-line);
      font-size: 14px;
    }
    h3 {
      margin: 12px 0 4px;
      font-size: 14px;
      font-weight: 600;
    }
    .claims {
      margin: 0;
      padding: 0;
      border: 0;
      color: var(--mvr-text-2);
      font-size: 13px;
      line-height: 1.6;
      white-space: pre-line;
    }
    .purchased {
      background: #e6f6ee;
      color: var(--mvr-success-text);
    }
    .waiting {
      background: var(--mvr-page);
      color: var(--mvr-text-2);
    }
  `,
})
export class TrainOrderInsurancePage {
  /**
   * Read once, when the page is created. Until the storage answers the value is undefined, and the
   * signals below turn that into a missing route and an empty list.
   */
  private readonly handover = toSignal(
    from(inject(StorageService).getValue<TrainInsuranceHandover>(TrainDataKeys.insurance)),
  );
  /**
   * The route belongs to the order and not to a passenger, so each card shows the same two
   * stations.
   */
  protected readonly route = computed(() => this.handover()?.order.route);
  /**
   * Pairs each passenger with the first entry of their insurances. For three passengers with the
   * insurances [A, B], [] and undefined, the result is a single pair with A.
   */
  protected readonly insured = computed(() =>
    (this.handover()?.order.passengers ?? []).flatMap(passenger => {
      const insurance = passenger.insurances?.[0];
      // `flatMap` removes one level of arrays: a list with one pair adds a card, an empty list
      // adds none. This drops the uninsured passengers and also tells TypeScript that `insurance`
      // is defined in the template.
      return insurance ? [{ passenger, insurance }] : [];
    }),
  );

  protected purchasedClass(status?: string): string {
    // Both names are classes in the styles of this component and have to be renamed together with
    // them. A missing status, or one other than "Purchased", gets the grey tag.
    return status === 'Purchased' ? 'purchased' : 'waiting';
  }
}
