/*
 * Connects the template of a train order's detail page with `TrainOrderDetailService`, which holds
 * the order, its allowed actions and the navigation. The page itself adds only what decides the
 * display: whether there are buttons, whether the travel type is hidden and whether each ticket
 * shows its own status. These values are signals, those about the order derive from the service's
 * state, and they follow it when the order is loaded again. The two view hooks pass Ionic's page
 * changes on to the service's `orderPage`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AuthService } from '@app/core/session/auth.service';
import { OrderInvoiceDetailComponent } from '@app/invoice/order-invoice/order-invoice-detail.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { OrderHeadComponent } from '@app/shared/ui/order-blocks/order-head.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TravelTypeTagComponent } from '@app/shared/ui/order-blocks/travel-type-tag.component';
import { PayDeadlineComponent } from '@app/shared/ui/order-blocks/pay-deadline.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainOrderRouteInfoComponent } from '../route-info/train-order-route-info.component';
import { TrainTicketRowComponent } from '../ticket-row/train-ticket-row.component';
import { TrainOrderDetailService } from './train-order-detail.service';

/**
 * The entry in `providers` gives each page its own service. The service's `DestroyRef` therefore
 * belongs to this page, and its clean-up of the storage runs when the page is destroyed.
 */
@Component({
  selector: 'app-train-order-detail',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DesensitizationTextComponent,
    DictValuePipe,
    FormatDatePipe,
    InsuranceTypeNamePipe,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    OrderHeadComponent,
    OrderInvoiceDetailComponent,
    OrderRowComponent,
    PayDeadlineComponent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TrainOrderRouteInfoComponent,
    TrainTicketRowComponent,
    TravelTypeTagComponent,
    YuanPipe,
  ],
  templateUrl: './train-order-detail.page.html',
  styleUrl: './train-order-detail.page.scss',
  providers: [TrainOrderDetailService],
})
export class TrainOrderDetailPage {
  /**
   * Protected rather than private, because the template reads the order and calls the actions
   * through it.
   */
  protected readonly detail = inject(TrainOrderDetailService);

  /** True for members, who travel only privately. The page then hides the travel type. */
  protected readonly isMember = toSignal(inject(AuthService).isTmcSk$);
  /**
   * False until the order has loaded, because `flags` is undefined until then. One set flag is
   * enough: an order that can only be returned still has buttons.
   */
  protected readonly hasButtons = computed(() => Object.values(this.detail.flags() ?? {}).some(Boolean));

  /**
   * True if the tickets of the order have different statuses, for example because one was refunded. The page
   * then shows the status of each ticket in the passenger's row.
   */
  protected readonly haveDifferentStatuses = computed(
    () => new Set(this.detail.order()?.passengers?.map(({ status }) => status)).size > 1,
  );

  /**
   * Ionic keeps a page alive while another one lies above it. On the way back the constructor
   * doesn't run again, but this hook does.
   */
  ionViewWillEnter(): void {
    this.detail.orderPage.willEnter();
  }

  /**
   * The counterpart of `ionViewWillEnter`. It also runs when another page covers this one, so it
   * doesn't mean that the page is destroyed.
   */
  ionViewWillLeave(): void {
    this.detail.orderPage.willLeave();
  }
}
