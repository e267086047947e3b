import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import type { Observable } from 'rxjs';
import { OrderApplications } from '@app/booking/order-applications';
import { AlertService } from '@app/core/feedback/alert.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { includesId } from '@app/core/navigation/same-id';
import { FlightDayWindowService } from '@app/flight/shared/flight-day-window.service';
import { FlightOperateType } from '@app/policy/corp-product-policy.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { todayAt } from '@app/shared/format/dates/day-at-place';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { RouteNamePipe } from '@app/shared/format/pipes/route-name.pipe';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import {
  buildChangeApplyRequest,
  buildReturnApplyRequest,
  collectSelectedSegments,
  isApplicationOpen,
  isOutOfOrder,
  openRoutes,
  ticketNameIn,
  toggleRoute,
} from '../application-rules';
import { IntFlightOrderProcessHttpService } from '@app/int-flight/int-flight-order-process-http.service';
import { IntFlightOrderQueryHttpService } from '@app/int-flight/int-flight-order-query-http.service';
import type { IntFlightOrderSegment } from '@app/int-flight/order-records';
import { ApplicationOrderService } from '../application-order.service';
import { StepHeadComponent } from '../step-head.component';

const datesQuestion = {
  message: '返程的出发日期早于去程，是否继续？',
  noText: '重新选择',
  okText: '继续',
};

/** The trips that are given back, or the flights that are changed and to which days. The application goes out here. */
@Component({
  selector: 'app-int-flight-select-segment',
  imports: [
    FormatDatePipe,
    IonButton,
    IonContent,
    IonFooter,
    IonTextarea,
    RouteNamePipe,
    StepHeadComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './int-flight-select-segment.page.html',
  styleUrl: './int-flight-select-segment.page.scss',
  providers: [ApplicationOrderService],
})
export class IntFlightSelectSegmentPage {
  private readonly logger = getLogger('IntFlightSelectSegmentPage');
  private readonly application = inject(ApplicationOrderService);
  private readonly applications = new OrderApplications();
  private readonly process = inject(IntFlightOrderProcessHttpService);
  private readonly query = inject(IntFlightOrderQueryHttpService);
  private readonly days = inject(FlightDayWindowService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  /** Only they tell in which country a flight begins. */
  private readonly airports = toSignal(inject(IntAirportResourceService).allAirports());

  protected readonly title = this.application.title;
  protected readonly isChange = this.application.type === FlightOperateType.TicketChange;
  protected readonly changeRequirement = signal('');
  protected readonly steps = new OneAtATime();

  private readonly chosenIds: readonly string[] = [this.params['passengerIds'] ?? []].flat();
  private readonly passengers = computed(() =>
    (this.application.order()?.passengers ?? []).filter(({ passengerId }) =>
      includesId(this.chosenIds, passengerId),
    ),
  );
  private readonly passengerIds = computed(() => this.passengers().map(({ passengerId }) => passengerId));
  protected readonly names = computed(() =>
    this.passengers().map(passenger => ticketNameIn(this.application.order()!, passenger)),
  );
  protected readonly routes = linkedSignal(() =>
    openRoutes(this.application.order()?.routes ?? [], this.passengers().at(0)),
  );
  private readonly chosen = computed(() => collectSelectedSegments(this.routes()));
  protected readonly isApplyDisabled = computed(
    () => !this.chosen().segments.length || (this.isChange && this.chosen().status),
  );

  constructor() {
    void this.application.needOrder();
  }

  protected selectRoute(index: number): void {
    this.routes.update(routes => toggleRoute(routes, index));
  }

  protected selectSegment(segment: IntFlightOrderSegment): void {
    this.modify(segment, { isSelected: !segment.isSelected });
  }

  protected async openCalendar(segment: IntFlightOrderSegment): Promise<void> {
    const airport = this.airports()?.find(({ code }) => code === segment.departure.airportCode);
    const changeDate = await this.days.pick(segment.changeDate, { today: todayAt(airport ?? {}) });
    if (changeDate) this.modify(segment, { changeDate });
  }

  protected placeApplication(): void {
    void this.alert.showAlertWithCustomOptions({
      title: `确定${this.title}？`,
      ...(this.isChange && isOutOfOrder(this.routes()) && datesQuestion),
      okCallback: () => void this.steps.run(() => this.send()),
    });
  }

  private modify(
    { segmentId }: IntFlightOrderSegment,
    change: Pick<IntFlightOrderSegment, 'isSelected' | 'changeDate'>,
  ): void {
    this.routes.update(routes =>
      routes.map(route => ({
        ...route,
        segments: route.segments?.map(one => (one.segmentId === segmentId ? { ...one, ...change } : one)),
      })),
    );
  }

  private async send(): Promise<void> {
    const { title: name } = this;
    const passengerIds = this.passengerIds();
    const { orderId, orderAddress, type } = this.application;
    const segmentIds = this.chosen().segments.map(({ segmentId }) => segmentId);
    try {
      await this.applications.send({
        orderId,
        orderAddress,
        name,
        message: `正在为您提交${name}申请...`,
        request: () => (this.isChange ? this.changeOrder() : this.returnOrder(segmentIds)),
        loadOrder: options => this.query.queryOrderDetail(orderId, undefined, undefined, options),
        isStillPossible: order => !!order && isApplicationOpen(order, type, passengerIds, segmentIds),
        forget: () => void this.application.forget(),
        showOutcome: () => this.router.push('operation', { queryParams: { type } }, true),
      });
    } catch (error) {
      BusinessErrorHandler.handleError(error, this.isChange ? 'changeOrder' : 'returnOrder', this.logger);
    }
  }

  private returnOrder(segmentIds: string[]): Observable<unknown> {
    const { orderId, reason } = this.application;
    const isVoluntary: boolean = this.params['voluntary'];
    const request = buildReturnApplyRequest(orderId, this.passengerIds(), reason, segmentIds, isVoluntary);
    return this.process.returnApply(request, undefined, withOwnWords());
  }

  private changeOrder(): Observable<unknown> {
    const { orderId, reason } = this.application;
    const { segments } = this.chosen();
    const wish = this.changeRequirement();
    const request = buildChangeApplyRequest(orderId, this.passengerIds(), reason, segments, wish);
    return this.process.changeApply(request, undefined, withOwnWords());
  }
}
