/*
 * Connects the refund template with its own `TrainRefundService`, which loads the fees, keeps the
 * chosen ticket and sends the request. The constructor starts the first fee request, and
 * everything after that is driven by the user's taps. The page itself only adds the ticket price
 * and the links to the notice and the stops.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainOperationConfirmComponent } from '../operation-confirm/train-operation-comfirm.component';
import { TrainOrderRouteInfoComponent } from '../route-info/train-order-route-info.component';
import { TrainTicketRowComponent } from '../ticket-row/train-ticket-row.component';
import { TrainPagesService } from '../train-pages.service';
import { purchasedInsurance, ticketPriceOf } from './refund-fees';
import { TrainRefundService } from './train-refund.service';

/** The page on which the user refunds one ticket of a train order. */
@Component({
  selector: 'app-train-order-operation',
  imports: [
    AsyncPipe,
    DictValuePipe,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    ThrottleClickDirective,
    TitleBarComponent,
    TrainOperationConfirmComponent,
    TrainOrderRouteInfoComponent,
    TrainTicketRowComponent,
    YuanPipe,
  ],
  templateUrl: './train-order-operation.page.html',
  styleUrl: './train-order-operation.page.scss',
  providers: [TrainRefundService],
})
export class TrainOpeartionPageComponent {
  protected readonly refund = inject(TrainRefundService);
  private readonly pages = inject(TrainPagesService);
  private readonly router = inject(RouterService);

  /**
   * Read once, when the page is created. It is undefined if no order was handed over, for example
   * after a reload.
   */
  protected readonly order = this.refund.order;
  /**
   * The price of one ticket, however many are chosen. The 0 covers the moment without an order,
   * before `open` has left the page.
   */
  protected readonly passengerTicketFee = this.order ? ticketPriceOf(this.order) : 0;
  /**
   * The template can call an imported function only through a field.
   */
  protected readonly purchasedInsurance = purchasedInsurance;

  constructor() {
    // Also handles a missing order: `open` then navigates back instead of loading a fee.
    void this.refund.open();
  }

  protected showNotice(): void {
    void this.router.pushBeside('notice');
  }

  /**
   * Reads the route without a check, so it may be called only while there is an order.
   */
  protected showStops(): void {
    void this.pages.showStops(this.order!.route, true);
  }
}
