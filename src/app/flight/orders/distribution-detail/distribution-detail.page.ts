/*
 * Shows the invoice delivery of one order, which arrives as an object in the router's query params
 * and isn't loaded here. The params become a signal, from which the order and then its delivery
 * summary are derived, so both follow when the params change. To show the traces, the page first
 * stores them as page data and then navigates.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AddressPipe } from '@app/shared/format/pipes/address.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { FlightOrderDetail } from '../../shared/order-records';
import { OrderDetailVariant } from '../order-detail/order-detail-variant';

/** Shows for whom the invoice of an order is made out, and to which address it is sent. */
@Component({
  selector: 'app-distribution-detail',
  imports: [
    AddressPipe,
    AsyncPipe,
    DesensitizationTextComponent,
    DictValuePipe,
    IonContent,
    OrderRowComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './distribution-detail.page.html',
  styles: `
    .link {
      width: 100%;
      padding: 0;
      font-size: 14px;
      span:last-child {
        color: var(--mvr-primary-text);
      }
    }
  `,
})
export class DistributionDetailPage {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  /**
   * `toSignal` needs an injection context, which a field initializer has; it also ends the
   * subscription when the page is destroyed.
   */
  private readonly params = toSignal(inject(ActivatedRoute).queryParams);

  protected readonly isGov = inject(OrderDetailVariant).isGov;
  /**
   * The cast checks nothing at run time. Without an `order` param this is `undefined`, and so is
   * the summary.
   */
  protected readonly order = computed(() => this.params()?.['order'] as FlightOrderDetail | undefined);
  protected readonly summary = computed(() => this.order()?.distributionSummary);

  protected toTracesDetail(): void {
    // Navigation waits until the store emits, so the traces are in place before the next page
    // opens; if storing fails, the page stays.
    this.pageData
      .set(FlightOrderDataKeys.traces, this.summary()?.distributionTracking)
      .subscribe(() => void this.router.push('distribution-traces-detail'));
  }
}
