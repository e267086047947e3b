/*
 * Reads the passenger from the page data and derives what is displayed through a chain of computed
 * signals: the tickets, then the violations of the first ticket, then the texts for warnings and
 * reasons. `isGov` from the injected variant decides whether a travel approval is needed and which
 * of the two text functions runs. Until the passenger arrives, the chain gives empty lists or
 * undefined.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { BudgetNamePipe } from '@app/shared/format/pipes/budget-name.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { TripTypePipe } from '@app/shared/format/pipes/trip-type.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { FlightOrderPassenger } from '../../shared/order-records';
import { OrderDetailVariant } from '../order-detail/order-detail-variant';
import { corporateOverrunTexts, governmentOverrunTexts } from './overrun-texts';

/** Shows all details of one passenger of an order. */
@Component({
  selector: 'app-passenger-details',
  imports: [
    AsyncPipe,
    BankCnNamePipe,
    BudgetNamePipe,
    DesensitizationTextComponent,
    DictValuePipe,
    IonContent,
    OrderRowComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TripTypePipe,
  ],
  templateUrl: './passenger-details.page.html',
  styles: `
    h2 {
      margin: 0 0 4px;
    }
    p {
      margin: 0;
    }
    button {
      margin-block: -12px;
      padding: 0 0 0 8px;
      color: var(--mvr-primary-text);
    }
  `,
})
export class FlightPassengerDetailsPage {
  private readonly browser = inject(InAppBrowser);
  protected readonly isGov = inject(OrderDetailVariant).isGov;
  protected readonly passenger = toSignal(inject(PageDataService).get<FlightOrderPassenger>('passenger'));
  /**
   * Falls back to an empty list, so `tickets()[0]` below is undefined rather than an error while
   * no passenger is loaded.
   */
  protected readonly tickets = computed(() => this.passenger()?.flightOrderTicketBos ?? []);

  /**
   * The passenger's violations of the travel policy. Government orders show them only for passengers with a
   * travel approval.
   */
  private readonly violations = computed(() =>
    !this.isGov || this.passenger()?.approvalNo ? this.tickets()[0]?.overrunInfo : undefined,
  );
  /**
   * Undefined when the status is empty or missing. The text 'None' counts as a status.
   */
  protected readonly overrunInfo = computed(() =>
    this.violations()?.authorizeStatus ? this.violations() : undefined,
  );
  /**
   * Government orders skip the check of `authorizeStatus`: they take `violations` directly, while
   * corporate orders without a status get two empty lists.
   */
  protected readonly overrunTexts = computed(() => {
    const info = this.isGov ? this.violations() : this.overrunInfo();
    if (!info) return { warnings: [], reasons: [] };
    return this.isGov ? governmentOverrunTexts(info) : corporateOverrunTexts(info);
  });

  protected showBoardingPass(url: string): void {
    this.browser.openDocument(url, '登机牌');
  }
}
