import { computed, signal } from '@angular/core';
import { type Observable, Subscription } from 'rxjs';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { sumOfYuan } from '@app/shared/format/money';

export interface InsuranceOffer<Product> {
  readonly defaultInsuranceCode?: string;
  readonly insurances?: readonly Product[] | null;
}

/** The insurances that may be bought with a booking, and those that the user wants. */
export class InsuranceChoice<Product extends { readonly code: string; readonly price: number | string }> {
  private readonly logger = getLogger('InsuranceChoice');
  private question$?: Observable<InsuranceOffer<Product> | null | undefined>;
  private request = Subscription.EMPTY;
  private readonly state = signal<'known' | 'loading' | 'lost'>('known');
  private readonly offer = signal<InsuranceOffer<Product> | null | undefined>(undefined);
  private readonly codes = signal<readonly string[]>([]);

  /** Until the offer is known, nobody can tell what the trip costs. */
  readonly isLoading = computed(() => this.state() === 'loading');
  /** Also where there are none. */
  readonly isKnown = computed(() => this.state() === 'known');
  readonly offered = computed(() => this.offer()?.insurances ?? []);
  /** In the order of the offer. */
  readonly chosen = computed(() => this.offered().filter(({ code }) => this.codes().includes(code)));
  /** For one passenger, all chosen products together. */
  readonly price = computed(() => sumOfYuan(...this.chosen().map(product => product.price)));
  /** What every passenger of the request carries. */
  readonly requestLines = computed(() =>
    this.chosen().map(({ code, price }) => ({
      insuranceCount: 1 as const,
      insuranceProductCode: code,
      unitPrice: Number(price),
    })),
  );

  /** The last offer goes at once: it was made for another trip. */
  load(question$: Observable<InsuranceOffer<Product> | null | undefined>): void {
    this.clear();
    this.question$ = question$;
    this.ask();
  }

  /** An answer that was lost may come now. */
  readonly askAgain = (): void => {
    if (this.state() === 'lost') this.ask();
  };

  private ask(): void {
    this.state.set('loading');
    this.request = this.question$!.subscribe({
      next: offer => {
        this.setOffer(offer);
        this.state.set('known');
      },
      error: (error: unknown) => {
        this.logger.warn('ask', error);
        this.state.set(isBusinessError(error) ? 'known' : 'lost');
      },
    });
  }

  /** Starts with the default product, if that is on offer. */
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
    this.state.set('known');
    this.setOffer(undefined);
  }
}
