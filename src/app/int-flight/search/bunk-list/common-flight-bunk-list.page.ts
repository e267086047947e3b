/*
 * Shows the offer chosen for one trip of a search and takes the user on from it. The trip index in
 * the URL selects both the stored search data and the offer in it; the signals derive flight,
 * seats, places and price from that data. Booking checks the seats, stores the data under the key
 * of the next page and only then navigates, so that page can find it. A one-way trip or the return
 * leads to the booking form, the outbound part of a round trip to the next list.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom } from 'rxjs';
import { IntFlightPageKeys } from '@app/core/constants/storage-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { FlightAttentionComponent } from '@app/flight/shared/flight-attention/flight-attention.component';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { PenaltyDetailComponent } from '@app/flight/shared/penalty-detail/penalty-detail.component';
import { IntFlightApprovalPolicyComponent } from '@app/policy/int-flight-approval-policy/int-flight-approval-policy.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { BunkSeatPipe } from '@app/shared/format/pipes/bunk-seat.pipe';
import { TripTypePipe } from '@app/shared/format/pipes/trip-type.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { totalOf } from '../list/sorting';
import { buildTripAttentionParams } from '../list/trip-context';
import { IntFlightDetailPreviewComponent } from '../../shared/previews/int-flight-detail-preview.component';
import type { IntFlightSearchContext } from '../../search-records';
import { nextPageContext, remainSeatsOf } from './next-page-context';

/** The page with one flight offer and its fare. Its button opens the return flights or the booking form. */
@Component({
  selector: 'app-common-flight-bunk-list',
  imports: [
    BunkSeatPipe,
    FlightAttentionComponent,
    IntFlightDetailPreviewComponent,
    IonButton,
    IonButtons,
    IonContent,
    ThrottleClickDirective,
    TitleBarComponent,
    TripTypePipe,
    TripsTitleComponent,
    YuanPipe,
  ],
  templateUrl: './common-flight-bunk-list.page.html',
  styleUrl: './common-flight-bunk-list.page.scss',
})
export class CommonFlightBunkListPage {
  private readonly search = inject(CommonFlightSearchService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly windows = inject(PopWindowService);
  private readonly logger = getLogger('CommonFlightBunkListPage');
  private readonly steps = new OneAtATime();

  /**
   * Read once, as a number, because it serves as an array index and as part of the storage key.
   * "1" becomes 1, and a missing parameter becomes 0, the outbound trip. The constructor needs it,
   * so it has to be set in a field initialiser.
   */
  protected readonly tripIndex = Number(inject(ActivatedRoute).snapshot.paramMap.get('tripIndex'));
  protected readonly pageData = signal<IntFlightSearchContext | undefined>(undefined);
  /**
   * Undefined until the stored data has arrived, and also if it holds no offer at this index. The
   * signals below pass that on instead of failing.
   */
  protected readonly flight = computed(() => this.pageData()?.selectedFlights?.[this.tripIndex]);
  protected readonly remainSeats = computed(() => remainSeatsOf(this.flight()));
  protected readonly departure = computed(() => this.flight()?.route.segments[0].departure);
  /**
   * The last segment counts, not the first: for a route A–B–C the title needs A and C, and B is
   * only a change of planes.
   */
  protected readonly arrival = computed(() => this.flight()?.route.segments.at(-1)?.arrival);
  /**
   * Follows the tax switch of the flight list: the total with tax if it was on, otherwise the bare
   * ticket fee. Undefined while there is no flight.
   */
  protected readonly price = computed(() => {
    const flight = this.flight();
    return flight && (this.pageData()?.hasTax ? totalOf(flight) : flight.price.adultPrice.ticketFee);
  });
  protected readonly attentionParams = computed(() => {
    const data = this.pageData();
    return data ? buildTripAttentionParams(data) : [];
  });
  protected readonly isPageActive = injectIsPageActive();

  constructor() {
    // Without stored data there is nothing to show, so the page goes back instead of staying
    // empty.
    this.search
      .getData<IntFlightSearchContext>(IntFlightPageKeys.bunkList(this.tripIndex))
      .subscribe(data => (data ? this.pageData.set(data) : void this.router.back(true)));
  }

  protected showPolicy(): void {
    void this.windows.show({ component: IntFlightApprovalPolicyComponent }, false);
  }

  /**
   * Opens the fare rules. `selectIndex` is the tab that opens first: 0 for refunds and changes, 1 for
   * baggage.
   */
  protected showRules(selectIndex: number): void {
    const componentProps = { flights: [this.flight()], selectIndex };
    void this.windows.show({ component: PenaltyDetailComponent, componentProps }, false);
  }

  protected book(): Promise<void> {
    return this.steps.run(async () => {
      const data = this.pageData();
      if (!data) return;
      // A missing number of adults counts as 1. An unknown number of seats counts as Infinity, so
      // it never blocks the booking. With segments that have 5 and 2 seats left, `remainSeats` is
      // 2, and three adults get the message and stay here.
      if ((data.params.adults ?? 1) > (this.remainSeats() ?? Infinity)) {
        return void this.alert.showMessageAlert('座位不够,请重新选择');
      }
      // The context is a copy, so `pageData` stays as it is. For trip 0 of a round trip `isLast`
      // is false and `context.tripIndex` is 1, which gives the key of list 1. Its seats are the
      // fewest of all trips so far: 5 and then 3 give 3.
      const { isLast, context } = nextPageContext(data, this.remainSeats());
      const key = isLast ? IntFlightPageKeys.fillOrder : IntFlightPageKeys.list(context.tripIndex);
      // Must finish before the navigation. If storing fails, the error ends this step and the page
      // doesn't change.
      await firstValueFrom(this.search.updateData(key, context));
      this.logger.info('book', this.tripIndex, this.flight()?.id);
      if (isLast) await this.router.push('fill');
      else await this.openNextList(context.tripIndex);
    });
  }

  /** Opens the list of return flights: from ".../list/0/bunk-list" to ".../list/1". */
  private openNextList(tripIndex: number): Promise<boolean> {
    const url = this.router.getCurrentUrl();
    // Cuts at the last match, so the same text earlier in the URL does no harm, and anything after
    // "bunk-list" is dropped as well.
    const lists = url.slice(0, url.lastIndexOf(`/${this.tripIndex}/bunk-list`));
    return this.router.navigateForward(`${lists}/${tripIndex}`);
  }
}
