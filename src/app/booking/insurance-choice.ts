import { computed, signal } from '@angular/core';
import { type Observable, Subscription, finalize } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { sumOfYuan } from '@app/shared/format/money';

export interface InsuranceOffer<Product> {
  readonly defaultInsuranceCode?: string;
  readonly insurances?: readonly Product[] | null;
}

/** The insurances on offer for a booking, and those that the user has chosen. */
export class InsuranceChoice<Product extends { readonly code: string; readonly price: number | string }> {
  private readonly logger = getLogger('InsuranceChoice');
  private request = Subscription.EMPTY;
  private readonly loading = signal(false);
  private readonly offer = signal<InsuranceOffer<Product> | null | undefined>(undefined);
  private readonly codes = signal<readonly string[]>([]);

  /** True while the insurances on offer are loading: the total of the booking is still unknown. */
  readonly isLoading = this.loading.asReadonly();
  readonly offered = computed(() => this.offer()?.insurances ?? []);
  /** The insurances that the user has chosen, sorted as in `offered`. */
  readonly chosen = computed(() => this.offered().filter(({ code }) => this.codes().includes(code)));
  /** Price of all chosen insurances for one passenger. */
  readonly price = computed(() => sumOfYuan(...this.chosen().map(product => product.price)));
  /** The chosen insurances as the order request lists them for each passenger. */
  readonly requestLines = computed(() =>
    this.chosen().map(({ code, price }) => ({
      insuranceCount: 1 as const,
      insuranceProductCode: code,
      unitPrice: Number(price ?? 0),
    })),
  );

  /**
   * Loads the insurances on offer. The old ones are cleared at once, because they belong to another trip. If the
   * request fails, there are none, and the user books without insurance.
   */
  load(offer$: Observable<InsuranceOffer<Product> | null | undefined>): void {
    this.clear();
    this.loading.set(true);
    this.request = offer$.pipe(finalize(() => this.loading.set(false))).subscribe({
      next: offer => this.setOffer(offer),
      error: (error: unknown) => this.logger.warn('load', error),
    });
  }

  /**
   * Sets the insurances on offer, and chooses the one that the gateway names as the default, if there is one.
   */
  setOffer(offer: InsuranceOffer<Product> | null | undefined): void {
    this.offer.set(offer);
    const preset = offer?.defaultInsuranceCode;
    this.codes.set(preset ? [preset] : []);
  }

  choose(products: readonly Pick<Product, 'code'>[]): void {
    this.codes.set(products.map(product => product.code));
  }

  clear(): void {
    this.request.unsubscribe();
    this.setOffer(undefined);
  }
}
