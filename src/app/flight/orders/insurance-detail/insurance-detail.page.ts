/*
 * Turns an order into a flat list of insurance cards. The order comes from `PageDataService` under
 * the insurance key, the same key that the order page uses when it opens the insurance details.
 * Each card joins one policy with its passenger and with the flight segment that the policy's
 * ticket belongs to.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { FlightOrderDetail } from '../../shared/order-records';

/** A card for each insurance policy that was bought with an order. */
@Component({
  selector: 'app-insurance-detail',
  imports: [
    AirlineImgPipe,
    AsyncPipe,
    CustomBackButtonComponent,
    DesensitizationTextComponent,
    DictValuePipe,
    InsuranceTypeNamePipe,
    IonContent,
    OrderRowComponent,
    TitleBarComponent,
  ],
  templateUrl: './insurance-detail.page.html',
  styles: `
    header {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 4px 8px;
      margin-bottom: 4px;
      padding-bottom: 8px;
      border-bottom: 1px solid var(--mvr-line);
      font-size: 14px;
    }
    img {
      width: 16px;
      height: 16px;
      vertical-align: -3px;
    }
    .mvr-tag:not(.purchased) {
      background: var(--mvr-page);
      color: var(--mvr-text-2);
    }
    .purchased {
      background: #e6f6ee;
      color: #0a6b44;
    }
  `,
})
export class FlightInsuranceDetailPage {
  /**
   * Undefined until the service emits the order; the list below is empty until then.
   */
  private readonly order = toSignal(
    inject(PageDataService).get<FlightOrderDetail>(FlightOrderDataKeys.insurance),
  );

  /**
   * Goes through passengers, then tickets, then policies, so the cards of one passenger stay
   * together. Two passengers with two tickets each and one policy per ticket give four cards.
   */
  protected readonly insurances = computed(() => {
    // The defaults cover both a missing order and an order without these lists.
    const { passengers = [], routes = [] } = this.order() ?? {};
    // A ticket has no link to its route here, so its position decides: the ticket at index 1 gets
    // `routes[1]`, such as the return flight. This relies on both lists having the same order.
    // Only the first segment of the route is used, and `segment` is undefined if there is no route
    // at that index.
    return passengers.flatMap(passenger =>
      passenger.flightOrderTicketBos.flatMap((ticket, index) =>
        (ticket.insurance ?? []).map(insurance => ({
          passenger,
          segment: routes[index]?.segments[0],
          insurance,
        })),
      ),
    );
  });
}
