import { DestroyRef, ElementRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, fromEvent } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { getLogger } from '@app/core/logging/logger';
import { flightPriceRefreshDelay } from '@app/core/constants/flight-lists';

/**
 * Shows after ten minutes that the prices of the flight list may have changed, but only while the user sees
 * the list.
 */
@Injectable()
export class PriceAlertService {
  private readonly alert = inject(AlertService);
  private readonly logger = getLogger('SearchFlightPageComponent');
  private readonly confirmed = new Subject<void>();
  private timer?: ReturnType<typeof setTimeout>;
  private endsAt = 0;
  private isWaiting = false;

  readonly confirmed$ = this.confirmed.asObservable();
  private readonly left = new Subject<void>();
  readonly left$ = this.left.asObservable();
  /**
   * Whether the user sees the flight list. While the list is still opening, `isInView` and `isCovered` are
   * both false.
   */
  readonly isInView = signal(false);
  private readonly returned = new Subject<void>();
  readonly returned$ = this.returned.asObservable();
  /** Whether another page covers the flight list. */
  isCovered = false;

  constructor() {
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    fromEvent(page, 'ionViewWillEnter')
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.isCovered = false;
        this.returned.next();
      });
    fromEvent(page, 'ionViewDidEnter')
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.isInView.set(true);
        if (this.isWaiting) this.resetRefreshTimer();
        else this.startTimer();
      });
    fromEvent(page, 'ionViewWillLeave')
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.isInView.set(false);
        this.isCovered = true;
        clearTimeout(this.timer);
        this.left.next();
      });
    // Phones stop the timer while the app is in the background.
    inject(AppStatusService)
      .onReturn()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.startTimer());
    inject(DestroyRef).onDestroy(() => this.clearRefreshTimer());
  }

  /** Starts the timer of the alert, but not before the user sees the flight list. */
  resetRefreshTimer(): void {
    this.clearRefreshTimer();
    this.isWaiting = !this.isInView();
    if (this.isWaiting) return;
    this.endsAt = Date.now() + flightPriceRefreshDelay;
    this.startTimer();
  }

  clearRefreshTimer(): void {
    clearTimeout(this.timer);
    this.endsAt = 0;
    this.isWaiting = false;
  }

  private startTimer(): void {
    clearTimeout(this.timer);
    if (!this.endsAt || !this.isInView()) return;
    // The time may have passed while the user was away. At the user's return, the alert then waits a second: if
    // the day of the list has passed, too, the list searches by itself, and no alert is needed.
    const rest = Math.max(this.endsAt - Date.now(), 1000);
    this.timer = setTimeout(() => {
      this.logger.debug('refresh timer');
      if (document.hidden) return;
      this.endsAt = 0;
      void this.alert.showAlertWithSingleButton({
        message: '航班价格有变，将为您重新查询',
        okCallback: () => this.confirmed.next(),
      });
    }, rest);
  }
}
