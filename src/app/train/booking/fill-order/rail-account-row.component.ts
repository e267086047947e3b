import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, catchError, startWith, switchMap } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { TrainAccount } from '../../rail-account/rail-account-records';
import { RailLoginWindowService } from '../../rail-account/rail-login-window.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainPlacingService } from '../placing/train-placing.service';

/** The rail account that buys the tickets. */
@Component({
  selector: 'app-rail-account-row',
  imports: [ThrottleClickDirective],
  template: `
    <img src="assets/icon/train/12306.svg" alt="12306" />
    <span class="mvr-grow">{{ account()?.loginUsername }}</span>
    <button type="button" class="mvr-tap" (throttleClick)="toTrainAccountLogin()">切换12306账号 ></button>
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
  private readonly loginWindow = inject(RailLoginWindowService);
  private readonly logger = getLogger('TrainFillOrderPage');
  private readonly changed = new Subject<void>();

  readonly account = signal<TrainAccount | undefined>(undefined);

  constructor() {
    inject(TrainPlacingService)
      .loggedIn$.pipe(takeUntilDestroyed())
      .subscribe(() => this.changed.next());
    this.changed
      .pipe(
        startWith(undefined),
        switchMap(() =>
          this.accounts.getTrainCurrentAccountInfo().pipe(
            catchError((error: unknown) => {
              BusinessErrorHandler.handleError(error, 'getCurrentAccount', this.logger);
              return [undefined];
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(account => this.account.set(account));
  }

  protected async toTrainAccountLogin(): Promise<void> {
    await this.loginWindow.open();
    // Whoever goes back may have deleted the account there.
    this.changed.next();
  }
}
