import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, firstValueFrom, of } from 'rxjs';
import { allPass } from '@app/booking/all-pass';
import { type Attempt, OrderAttempt } from '@app/booking/order-attempt';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { OrderDoubts } from '@app/booking/order-doubts.service';
import type { OrderWish } from '@app/booking/order-wish';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { TrainBookingRequest, TrainChangeRequest } from '../../booking-records';
import { RailLoginWindowService } from '../../rail-account/rail-login-window.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainOverrunCheckService } from '../overrun/train-overrun-check.service';
import { type PlacedTrainOrder, PlacedTrainOrders } from './placed-train-orders.service';
import { RailProofService, isForAgents, orderingText } from './rail-proof.service';
import { type SeatsEnding, hasNoSeats, TrainSeatOccupyService } from './train-seat-occupy.service';

const accountExpired = 3;

/** How long an order waits for its seats, in seconds, and who asks for it. */
interface Terms {
  readonly wish: OrderWish;
  readonly waitTime: number;
  readonly left$: Observable<unknown>;
  /** Asked before all else; a "no" ends the attempt. */
  readonly questions$?: Observable<boolean>;
}
export interface BookingTerms extends Terms {
  readonly wasGreenChannel: boolean;
}
export interface ChangeTerms extends Terms {
  /** The rail account that has bought the tickets. */
  readonly loginUsername?: string;
}

/** An order with all it takes to go on after any ending. */
interface Placement extends Omit<PlacedTrainOrder, 'tempOrderId'> {
  readonly wish: OrderWish;
  readonly waitTime: number;
  readonly loginUsername?: string;
  /** What covers the app while it is placed. */
  readonly text: string;
  readonly send: (options: RequestOptions) => Observable<string>;
  /** Our agents buy by hand, which takes longer than anybody waits here. */
  readonly isByAgents?: boolean;
  /** The same order for our agents, if the user wants them. They change no tickets. */
  readonly askAgents?: (reason: string) => Promise<Placement | undefined>;
}
type Placed = Placement & PlacedTrainOrder;

/** Reasons, the rail account and the agents may come along on the way: with or without them it is one order. */
const contentOf = (request: TrainBookingRequest): string =>
  JSON.stringify({
    ...request,
    loginUsername: undefined,
    turnToManualBooking: undefined,
    passengers: request.passengers.map(one => ({ ...one, overrunReasonText: undefined })),
  });

/**
 * From "去付款" to held seats: the policy, the railways' word on the passengers, the order and its seats. However it
 * ends, the user hears of it, and has one order at most.
 */
@Injectable() // provided by the fill order
export class TrainPlacingService {
  private readonly logger = getLogger('TrainFillOrderService');
  private readonly attempts = inject(OrderAttempt);
  private readonly placed = inject<PlacedTrainOrders<Placed>>(PlacedTrainOrders);
  private readonly doubts = inject(OrderDoubts);
  private readonly centre = inject(OrderCentreService);
  private readonly overrun = inject(TrainOverrunCheckService);
  private readonly proof = inject(RailProofService);
  private readonly accounts = inject(Train12306AccountService);
  private readonly seats = inject(TrainSeatOccupyService);
  private readonly http = inject(TrainOrderHttpService);
  private readonly login = inject(RailLoginWindowService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  private readonly accountDoubts = new Subject<void>();
  /** The rail account may be another by now, or its login has expired. */
  readonly accountInDoubt$ = this.accountDoubts.asObservable();

  /** Does nothing while an attempt is under way. */
  book(request: TrainBookingRequest, terms: BookingTerms): void {
    this.run(terms, { content: contentOf(request) }, async isHere => {
      const explained = await this.overrun.explain(request, terms.wasGreenChannel, isHere);
      const ready = explained && isHere() && (await this.withAccount(explained));
      if (!ready || !isHere()) return undefined;
      const proven = await this.proof.prove(ready, isHere);
      return proven && this.bookingOf(proven, terms);
    });
  }

  change(request: TrainChangeRequest, terms: ChangeTerms): void {
    const placement: Placement = {
      queryId: request.route.queryId,
      content: JSON.stringify({ ...request, feeKey: undefined }),
      wish: terms.wish,
      waitTime: terms.waitTime,
      loginUsername: terms.loginUsername,
      text: '正在提交改签申请...',
      send: options => this.http.applyChange(request, undefined, options),
    };
    this.run(terms, placement, async () => placement);
  }

  private run(
    { questions$ = of(true), wish, left$ }: Terms,
    order: Pick<Placement, 'content'>,
    prepare: (isHere: () => boolean) => Promise<Placement | undefined>,
  ): void {
    const all$ = allPass(
      () => questions$,
      // Just the same order goes on where it stopped.
      () => (this.placed.of(order.content) ? of(true) : this.doubts.settle(wish, 'train-detail')),
    );
    this.attempts.run(all$, left$, async attempt => {
      const { isHere } = attempt;
      const earlier = this.placed.of(order.content);
      // What follows belongs to this visit.
      if (earlier) return this.follow({ ...earlier, ...order }, attempt);
      try {
        const placement = await prepare(isHere);
        if (placement && isHere()) await this.place(placement, attempt);
      } catch (error) {
        // Nothing has been ordered yet.
        this.logger.warn('prepareOrder', error);
        if (!isHere() || !isRefusal(error)) return;
        this.accountDoubts.next();
        void this.toast.showToast(error.message);
      }
    });
  }

  private bookingOf(request: TrainBookingRequest, terms: BookingTerms): Placement {
    return {
      queryId: request.route.queryId,
      content: contentOf(request),
      wish: terms.wish,
      waitTime: terms.waitTime,
      text: orderingText,
      isByAgents: request.turnToManualBooking,
      send: options => this.http.placeOrder(request, undefined, options),
      askAgents: async reason => {
        const forAgents = await this.proof.askAgents(request, reason);
        return forAgents && this.bookingOf(forAgents, terms);
      },
    };
  }

  private async place(placement: Placement, attempt: Attempt): Promise<void> {
    let tempOrderId: string;
    await this.doubts.keep(placement.wish);
    const options = withOwnWords('lost', () => this.doubts.end(placement.wish));
    try {
      tempOrderId = await firstValueFrom(this.loading.cover(placement.text, placement.send(options)));
    } catch (error) {
      this.logger.warn('placeOrder', error);
      if (attempt.isToTell()) await this.explain(error, placement, attempt);
      return;
    }
    if (!attempt.isToTell()) return;
    const placed = { ...placement, tempOrderId };
    this.placed.keep(placed);
    await this.follow(placed, attempt);
  }

  private async explain(error: unknown, placement: Placement, attempt: Attempt): Promise<void> {
    if (!isForAgents(error) && mayHaveHappened(error)) return this.doubts.tell();
    this.placed.forget(placement);
    void this.doubts.end(placement.wish);
    if (isForAgents(error)) return this.offerAgents(error.message, placement, attempt);
    // The HTTP chain has shown every failure but a refusal.
    if (!isRefusal(error)) return;
    if (error.code === accountExpired && placement.loginUsername && attempt.isHere())
      await this.logIn(placement.loginUsername);
    else {
      this.accountDoubts.next();
      void this.toast.showToast(error.message);
    }
  }

  /** From the temporary order to its seats, or to what the user can do without them. */
  private async follow(placement: Placed, attempt: Attempt): Promise<void> {
    const { tempOrderId, waitTime, wish } = placement;
    const ending = await this.seats.queryOccupyStatus(tempOrderId, waitTime, attempt);
    if (!attempt.isToTell()) return;
    this.logger.info('queryOccupyStatus', ending);
    if (hasNoSeats(ending)) {
      this.placed.forget(placement);
      void this.doubts.end(wish);
    }
    if (!attempt.isHere()) return this.tellElsewhere(ending);
    switch (ending.how) {
      case 'held': {
        const { orderId } = ending;
        this.doubts.keepUntilSeen(orderId, wish);
        const openPayment = () => this.router.push('pay', { queryParams: { orderId } });
        if (!(await this.loading.coverWay(openPayment, true))) await this.tellElsewhere(ending);
        return;
      }
      case 'failed':
        return this.offerAgents(ending.message || '占座失败', placement, attempt);
      case 'unverified':
        void this.toast.showToast(ending.message);
        return this.logIn(placement.loginUsername);
      case 'cancelled':
        void this.toast.showToast(ending.message || '订单已取消');
        return;
      case 'late':
        return placement.isByAgents
          ? this.doubts.leadToOrders({
              title: '订单已提交',
              message: '客服正在代订，请在订单中查看结果',
              noText: '留在本页',
            })
          : this.offerList('订座超时');
      case 'gone':
        return this.offerList(`${escapeHtml(ending.message)},是否重新查询`);
      case 'refused':
        // To ask again would bring the same answer.
        this.placed.forget(placement);
        void this.toast.showToast(ending.message);
    }
  }

  /** Whoever has gone on to other things, or can do no more, hears how it went, and isn't led anywhere. */
  private async tellElsewhere(ending: SeatsEnding): Promise<void> {
    if (ending.how === 'signedOut') return;
    if (ending.how === 'held') {
      await this.attempts.tellPlaced(await this.centre.addressOf('train-detail', ending.orderId));
    } else if (hasNoSeats(ending)) {
      const message = escapeHtml(ending.message);
      await this.alert.showAlertWithSingleButton({ title: '订座失败', message });
    } else {
      await this.doubts.tell();
    }
  }

  private async offerAgents(reason: string, placement: Placement, attempt: Attempt): Promise<void> {
    const { askAgents } = placement;
    if (!askAgents || !attempt.isHere()) return this.tellElsewhere({ how: 'failed', message: reason });
    const next = await askAgents(reason);
    if (next && attempt.isHere()) await this.place(next, attempt);
  }

  /** The seats may still come, so the order is kept: the next tap on this page asks for it again. */
  private offerList(title: string): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      title,
      message:
        '该订单仍可能订到座位。留在本页再次提交，可继续查询；重新选车次可能重复购票，请先在订单中确认结果',
      backdropDismiss: false,
      noText: '留在本页',
      okText: '重新选车次',
      okCallback: () => void this.router.navigateBack('train-list', '', true),
    });
  }

  /** The form may not know the account yet. Without one the user logs in, and then looks at the form again. */
  private async withAccount(request: TrainBookingRequest): Promise<TrainBookingRequest | undefined> {
    if (!request.placeBySelf || request.loginUsername || request.turnToManualBooking) return request;
    const account = await firstValueFrom(
      this.loading.cover('加载中···', this.accounts.getTrainCurrentAccountInfo()),
    );
    if (account) return { ...request, loginUsername: account.loginUsername };
    await this.logIn();
    return undefined;
  }

  private async logIn(loginUsername?: string): Promise<void> {
    await this.login.open(loginUsername);
    // Whoever gives up there may have logged out, or deleted the account.
    this.accountDoubts.next();
  }
}
