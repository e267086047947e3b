/*
 * Loads an authorisation sheet by the id in the query parameters, then the order that the sheet
 * refers to, and derives the texts and flags of the page from both. The order depends on the
 * sheet: an effect starts its request whenever a new sheet value arrives. A decision made through
 * the audition service, or a return to the page, reloads the sheet, and the order follows through
 * the same effect.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { EMPTY, Observable } from 'rxjs';
import { loadSilently } from '@app/core/http/load-silently';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { FlightOrderQueryHttpService } from '@app/flight/orders/flight-order-query-http.service';
import type { FlightOrderDetail } from '@app/flight/shared/order-records';
import { HotelOrderQueryHttpService } from '@app/hotel/hotel-order-query-http.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { TrainOrder } from '@app/train/order-records';
import { TrainOrderQueryHttpService } from '@app/train/train-order-query-http.service';
import { AuthHistoryComponent } from '../auth-history/auth-history.component';
import { AuthorizationAuditionService } from '../authorization-audition.service';
import { AuthorizeHttpService } from '../authorize-http.service';
import type { AuthorizeSheet } from '../records';
import { SheetStatusComponent } from '../sheet-status/sheet-status.component';
import { AuthOrderDetailComponent } from './order-detail/auth-order-detail.component';
import type { ProductOrder } from './order-detail/order-detail-info';
import { overrunTexts } from './overrun-texts';
import { AuthFlightInfoComponent } from './products/auth-flight-info.component';
import { AuthHotelInfoComponent } from './products/auth-hotel-info.component';
import { AuthTrainInfoComponent } from './products/auth-train-info.component';

/**
 * A flag without an entry here gives no text, so an ordinary order shows none.
 */
const orderFlagNames: Record<string, string | undefined> = { Return: '退票', Change: '改签' };

/** The detail page of an authorisation: the order, its policy violations, the reason and the decision. */
@Component({
  selector: 'app-authorization-details',
  imports: [
    AuthFlightInfoComponent,
    AuthHistoryComponent,
    AuthHotelInfoComponent,
    AuthOrderDetailComponent,
    AuthTrainInfoComponent,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    SheetStatusComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './authorization-details.page.html',
  styleUrl: './authorization-details.page.scss',
})
export class AuthorizationDetailsPage {
  private readonly http = inject(AuthorizeHttpService);
  private readonly flightOrders = inject(FlightOrderQueryHttpService);
  private readonly hotelOrders = inject(HotelOrderQueryHttpService);
  private readonly trainOrders = inject(TrainOrderQueryHttpService);
  protected readonly audition = inject(AuthorizationAuditionService);
  /**
   * Taken from the snapshot, so the mode and the id stay fixed for the life of this page instance.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  protected readonly isManageMode = this.params['mode'] === 'manage';
  protected readonly sheet = new LoadedRecord(() => this.http.getAuthorizeSheet(this.params['authorizeId']));
  /**
   * The assertion relies on the sheet being there before the order is loaded. The effect in the
   * constructor keeps this order by checking the details first.
   */
  protected readonly order = new LoadedRecord(() => this.queryOrderDetail(this.details()!));

  protected readonly details = this.sheet.value;
  protected readonly orderDetail = this.order.value;
  protected readonly title = computed(() => {
    const name = this.details()?.travellerName;
    return name ? `${name}的授权申请` : '授权申请';
  });
  protected readonly isUnaudit = computed(() => !!this.details()?.canAudit);
  /**
   * The order of the operands matters: the id is read only once the sheet is no longer awaited,
   * because the details can be undefined before that.
   */
  protected readonly isDeciding = computed(
    () => this.sheet.isAwaited() || this.audition.isDeciding(this.details()!.id),
  );
  /**
   * Stays undefined until the sheet is there, so the template can tell "not loaded" from "no
   * violations".
   */
  protected readonly overrun = computed(() => {
    const sheet = this.details();
    return sheet && overrunTexts(sheet);
  });
  /**
   * The cast has no effect at run time, and the order arrives later than the sheet, hence the
   * optional access. A flight with the flag "Change" gives 改签, while a hotel or train order gives
   * an empty string whatever its flag.
   */
  protected readonly detailsOrderFlag = computed(() => {
    const isFlight = this.details()?.bizType === 'Flight';
    return (isFlight && orderFlagNames[(this.orderDetail() as FlightOrderDetail)?.orderFlag]) || '';
  });
  protected readonly trainOrder = computed(() =>
    this.details()?.bizType === 'Train' ? (this.orderDetail() as TrainOrder | undefined) : undefined,
  );
  protected readonly segmentValues = ['授权信息', '订单信息'];
  protected readonly currentSegementIndex = signal(0);

  constructor() {
    // Only the sheet may trigger this effect. Without untracked, signals that are read while the
    // order loads would become dependencies too, and the loading could start itself again.
    effect(() => {
      // After a decision, the sheet loads again. The old order is enough then, so a failure shows no message.
      if (this.details()) untracked(() => loadSilently(() => this.order.load()));
    });
    this.sheet.load();
    // Without an argument, takeUntilDestroyed needs an injection context, so this subscription has
    // to be set up in the constructor. It ends together with the page.
    this.audition
      .watchRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.sheet.load());
    reloadOnReturn({ reload: () => this.sheet.load(), loadedAt: this.sheet.loadedAt });
  }

  private queryOrderDetail({ bizType, orderId }: AuthorizeSheet): Observable<ProductOrder> {
    switch (bizType) {
      case 'Flight':
        return this.flightOrders.getFlightOrderDetail(orderId);
      case 'Hotel':
        return this.hotelOrders.getDetail(orderId);
      case 'Train':
        return this.trainOrders.getTrainOrder(orderId);
      // EMPTY completes without a value, so the order of a sheet for another product stays
      // undefined instead of causing an error.
      default:
        return EMPTY;
    }
  }
}
