import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Subject, catchError, startWith, switchMap, tap } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { TrainAccount } from '../../rail-account/rail-account-records';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainTurnManualService } from '../../rail-account/train-turn-manual.service';
import { TrainPlaceOrderService } from '../placing/train-place-order.service';

/** Shows the 12306 account that buys the tickets, with a button to change it. */
@Component({
  selector: 'app-rail-account-row',
  imports: [ThrottleClickDirective],
  template: `
    <img src="assets/icon/train/12306.svg" alt="12306" />
    @if (account(); as known) {
      <span class="mvr-grow">{{ known.loginUsername }}</span>
    } @else {
      <span class="mvr-grow mvr-note">
        @if (agents.turnToManualBooking) {
          由澄岚代订，无需登录
        } @else if (isLoggedOut()) {
          未登录或登录已失效
        }
      </span>
    }
    <button type="button" class="mvr-plain-button" (throttleClick)="toTrainAccountLogin()">
      {{ isLoggedOut() ? '登录' : '切换' }}12306账号 >
    </button>
  `,
  styles: `
    img {
      width: 24px;
      height: 24px;
    }
    button {
      padding: 0;
      color: var(--mvr-primary-text);
      font-size: 14px;
    }
  `,
  host: { class: 'mvr-group mvr-row', style: 'padding: 2px 16px' },
})
export class RailAccountRowComponent {
  private readonly accounts = inject(Train12306AccountService);
  private readonly loginModal = inject(RailLoginModalService);
  protected readonly agents = inject(TrainTurnManualService);
  private readonly logger = getLogger('TrainFillOrderPage');
  private readonly changed = new Subject<void>();

  readonly account = signal<TrainAccount | undefined>(undefined);
  protected readonly isLoggedOut = signal(false);

  constructor() {
    inject(TrainPlaceOrderService)
      .reloadRailAccount$.pipe(takeUntilDestroyed())
      .subscribe(() => this.changed.next());
    this.changed
      .pipe(
        startWith(undefined),
        // Show no 12306 account while the current one is loading, because the last one may be out of date. If
        // the user submits the form meanwhile, `TrainPlaceOrderService` loads the account itself.
        tap(() => this.show(undefined, false)),
        switchMap(() =>
          this.accounts.getTrainCurrentAccountInfo().pipe(
            catchError((error: unknown) => {
              BusinessErrorHandler.handleError(error, 'getCurrentAccount', this.logger);
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(account => this.show(account, !account));
  }

  private show(account: TrainAccount | undefined, isLoggedOut: boolean): void {
    this.account.set(account);
    this.isLoggedOut.set(isLoggedOut);
  }

  protected async toTrainAccountLogin(): Promise<void> {
    await this.loginModal.open();
    // The user has closed the window for the 12306 login. Load the account again even if they haven't logged
    // in: the window also has a button that deletes accounts.
    this.changed.next();
  }
}
