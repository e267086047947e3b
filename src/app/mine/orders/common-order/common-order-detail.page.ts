/*
 * Loads one order by the id in its route and shows it without editing. `record` holds the answer
 * and is the state that the template, `showFees` and the reloads share. The constructor starts the
 * first load and then registers the same load for the user's return. Fees open in a window and a
 * traveller on a page of its own; both get their data from here.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { OrderInvoiceDetailComponent } from '@app/invoice/order-invoice/order-invoice-detail.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { CommonFeeDetailComponent } from '@app/shared/ui/common-fee-detail/common-fee-detail.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TravelTypeTagComponent } from '@app/shared/ui/order-blocks/travel-type-tag.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { CommonOrderHttpService } from './common-order-http.service';
import type { CommonOrderTraveller } from './common-order-records';

/** The read-only page of an order whose product has no pages of its own. */
@Component({
  selector: 'app-common-order-detail',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DesensitizationTextComponent,
    DictValuePipe,
    FoldingSectionComponent,
    FormatDatePipe,
    IonContent,
    IonIcon,
    LoadedRecordComponent,
    OrderInvoiceDetailComponent,
    OrderRowComponent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravelTypeTagComponent,
    YuanPipe,
  ],
  templateUrl: './common-order-detail.page.html',
  styleUrl: './common-order-detail.page.scss',
})
export class CommonOrderDetailPage {
  private readonly http = inject(CommonOrderHttpService);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  /**
   * Read once from the snapshot, so each reload asks for the same order; a later change of the
   * parameter would not reach this instance. A missing parameter gives an empty string.
   */
  private readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';

  /**
   * The page that the back button opens: the order list. Empty if the itinerary has opened the order, and the
   * button then goes one page back.
   */
  protected readonly listBehind = this.router.getCurrentUrl().includes('orders') ? 'orders' : '';
  /**
   * Whether the user is a member. Members only make private trips, so their orders don't show the travel
   * type.
   */
  protected readonly isMember = toSignal(inject(AuthService).isTmcSk$);
  /**
   * The function runs on each `load`, not here. Creating the record sends no request, which is why
   * the constructor has to call `load`.
   */
  protected readonly record = new LoadedRecord(() => this.http.getOrderDetail(this.orderId));

  constructor() {
    // Registers the icon for `ion-icon`, which finds it by the name "information-circle-outline".
    // The constructor runs before the template is drawn, so the icon is known in time.
    addIcons({ informationCircleOutline });
    this.record.load();
    // Covers only the later loads; the first one is the call above. `loadedAt` comes from the same
    // record, so both must be changed together if another record is to be reloaded.
    reloadOnReturn({ reload: () => this.record.load(), loadedAt: this.record.loadedAt });
  }

  /**
   * Hands over the order as it is at the time of the tap, so the window needs no request. A reload
   * that replaces the value afterwards doesn't change the `detail` already passed.
   */
  protected showFees(): void {
    const componentProps = { detail: this.record.value() };
    void this.windows.show({ component: CommonFeeDetailComponent, componentProps }, false);
  }

  /**
   * Passes the whole record because a CommonOrderTraveller has no id by which the next page could
   * load it. The key `traveller` must match the one that CommonOrderTravelerComponent reads.
   */
  protected openTraveller(traveller: CommonOrderTraveller): void {
    void this.router.push('traveller-detail', { queryParams: { traveller } });
  }
}
