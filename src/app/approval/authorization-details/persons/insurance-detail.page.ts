/*
 * Lists every insurance of a flight order as a card of its own, with the flight, the insured
 * passenger and the instructions for a claim. The order arrives as a record from the previous
 * page, and setupInsuranceInfo flattens its passengers, tickets and insurances into the items that
 * the template repeats. A card names only the first segment of its route, and leaves out the
 * policy number if there is none. The claim text keeps its line breaks through the pre-line style.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { FlightOrderDetail } from '@app/flight/shared/order-records';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { injectRecordParam } from '@app/core/navigation/record-param';
import { setupInsuranceInfo } from './insurances';

/** The insurances of a flight order, each with its flight and insured passenger. */
@Component({
  selector: 'app-insurance-detail',
  imports: [AirlineImgPipe, AsyncPipe, DictValuePipe, InsuranceTypeNamePipe, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="保险详情" />
    <ion-content>
      @for (item of insurances(); track $index) {
        <section class="mvr-card">
          <h2>{{ item.insurance.insuranceProductCode | insuranceTypeName | async }}</h2>
          @if (item.route?.segments?.[0]; as flight) {
            <div class="mvr-row">
              <img width="16" height="16" alt="" [src]="flight.airline | airlineImg" />
              <span class="mvr-grow">
                {{ flight.airlineName }}{{ flight.flightNo }} {{ flight.departureCityName }}-{{
                  flight.arrivalCityName
                }}
              </span>
              <span class="mvr-tag" [class.paid]="item.insurance.insuranceStatus === 'Purchased'">
                {{ item.insurance.insuranceStatus | dictValue: 'InsuranceStatus' | async }}
              </span>
            </div>
          }
          <dl class="mvr-facts">
            <dt>被保人</dt>
            <dd>{{ item.passenger.passengerName }}</dd>
            <dt>证件类型</dt>
            <dd>{{ item.passenger.docType | dictValue: 'DocType' | async }}</dd>
            <dt>证件号码</dt>
            <dd>{{ item.passenger.docNo }}</dd>
            @if (item.insurance.insuranceNumbers) {
              <dt>保单号</dt>
              <dd>{{ item.insurance.insuranceNumbers }}</dd>
            }
          </dl>
          <h3>理赔说明</h3>
          <p>{{ item.description }}</p>
        </section>
      }
    </ion-content>
  `,
  styles: `
    h2 {
      margin: 0 0 12px;
    }
    .mvr-row {
      font-size: 14px;
    }
    .mvr-tag {
      background: var(--mvr-page);
      color: var(--mvr-text-2);
    }
    .paid {
      background: #e3f4ec;
      color: var(--mvr-success-text);
    }
    dl {
      margin: 12px 0;
    }
    h3 {
      margin: 0 0 4px;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-weight: 400;
    }
    p {
      margin: 0;
      font-size: 13px;
      white-space: pre-line;
    }
  `,
})
export class InsuranceDetailPageComponent {
  /**
   * The name must equal the query parameter that the order detail component sets when it opens
   * this page.
   */
  private readonly order = injectRecordParam<FlightOrderDetail>('order');
  /**
   * Without an order the list is empty, and the page shows only its title bar. The number of cards
   * follows the insurances, not the passengers: two passengers with one ticket each and two
   * insurances per ticket give 2 × 1 × 2 = 4 items. An insurance without its own description takes
   * that of the first item, so the result has to be computed from the whole order at once.
   */
  protected readonly insurances = computed(() => {
    const order = this.order();
    return order ? setupInsuranceInfo(order) : [];
  });
}
