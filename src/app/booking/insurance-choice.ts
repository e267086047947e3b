import { computed, signal } from '@angular/core';
import { sumOfYuan } from '@app/shared/format/money';

export interface InsuranceOffer<Product> {
  readonly defaultInsuranceCode?: string;
  readonly insurances?: readonly Product[] | null;
}

/** The insurances that may be bought with a booking, and those that the user wants. */
export class InsuranceChoice<Product extends { readonly code: string; readonly price: number | string }> {
  private readonly offer = signal<InsuranceOffer<Product> | null | undefined>(undefined);
  private readonly codes = signal<readonly string[]>([]);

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
    this.setOffer(undefined);
  }
}
