/*
 * Draws the four product buttons and opens the product that the user taps. A tap passes through
 * `taps` to `open`, which asks for the product's permission and then its rank. Only if both answer
 * and the rank allows it does the page open. If another navigation starts during the checks, the
 * attempt is dropped.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  EMPTY,
  Subject,
  catchError,
  defer,
  exhaustMap,
  finalize,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectNavigationStarts } from '@app/core/navigation/page-watch';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { ProductPermissionService } from '@app/policy/rank/product-permission.service';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CarService } from '@app/mine/car/car.service';

type HomeProduct = 'Hotel' | 'Flight' | 'Train' | 'Car';

@Component({
  selector: 'app-product-buttons',
  imports: [ThrottleClickDirective],
  template: `
    @for (product of products; track product.type) {
      <button
        type="button"
        [attr.aria-busy]="opening() === product.type"
        (throttleClick)="clickProductButton(product.type)"
      >
        <img [src]="product.icon" alt="" width="44" height="44" />
        {{ product.title }}
      </button>
    }
  `,
  styleUrl: './product-buttons.component.scss',
  providers: [CarService],
})
export class ProductButtonsComponent {
  private readonly permission = inject(ProductPermissionService);
  private readonly rank = inject(ProductPermissionsRankService);
  private readonly router = inject(RouterService);
  private readonly car = inject(CarService);
  private readonly logger = getLogger('ProductButtonsComponent');
  private readonly navigationStarts = injectNavigationStarts();
  private readonly taps = new Subject<HomeProduct>();

  /**
   * The product whose checks or navigation are under way; its button is marked busy.
   */
  protected readonly opening = signal<HomeProduct | undefined>(undefined);
  protected readonly products: { title: string; icon: string; type: HomeProduct }[] = [
    { title: '酒店', icon: 'assets/icon/home/hotel.png', type: 'Hotel' },
    { title: '机票', icon: 'assets/icon/home/flight.png', type: 'Flight' },
    { title: '火车', icon: 'assets/icon/home/train.png', type: 'Train' },
    { title: '用车', icon: 'assets/icon/home/car.png', type: 'Car' },
  ];

  constructor() {
    this.taps
      .pipe(
        // Ignore taps on other products until the first one has opened. Otherwise two pages would open.
        exhaustMap(type => this.open(type)),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /**
   * Tracks every tap, even one that `exhaustMap` then ignores.
   */
  clickProductButton(type: HomeProduct): void {
    Analytics.trackEvent(type);
    this.taps.next(type);
  }

  private open(type: HomeProduct) {
    // `defer` sets the busy mark only when `exhaustMap` accepts the tap, so an ignored one doesn't
    // move it. `finalize` removes it on success, failure and cancellation alike.
    return defer(() => {
      this.opening.set(type);
      return this.permission.checkProduct(type);
    }).pipe(
      take(1),
      takeUntil(this.navigationStarts),
      switchMap(segment =>
        this.rank.checkProduct(type).pipe(
          take(1),
          tap({
            // Reported here, because the `catchError` at the end of the pipe drops the error
            // without a word. It also keeps the error from ending `taps`, so the buttons go on
            // working.
            error: error => BusinessErrorHandler.handleError(error, 'checkProduct', this.logger),
          }),
          takeUntil(this.navigationStarts),
          switchMap(async isAllowed => {
            if (!isAllowed) return;
            // The push itself starts a navigation, but both `takeUntil` calls stand before this
            // step and so don't cut it off. Awaiting the push keeps further taps ignored until it
            // has settled.
            if (type === 'Car') this.car.openCarPage();
            else await this.router.push(segment);
          }),
        ),
      ),
      // The error has already been shown to the user.
      catchError(() => EMPTY),
      finalize(() => this.opening.set(undefined)),
    );
  }
}
