import type { FlightOrderDetail } from '@app/flight/shared/order-records';

export interface PurchasedInsurance {
  code: string;
  unitPrice: number;
  /** The number of insurance policies of this product, on all tickets of the order together. */
  count: number;
}

/** Returns the insurance products of an order. An order without tickets has none yet. */
export function purchasedInsurances({
  passengers,
}: Pick<FlightOrderDetail, 'passengers'>): PurchasedInsurance[] {
  const products = new Map<string, PurchasedInsurance>();
  const tickets = (passengers ?? []).flatMap(({ flightOrderTicketBos }) => flightOrderTicketBos ?? []);
  for (const insurance of tickets.flatMap(ticket => ticket.insurance ?? [])) {
    const { insuranceProductCode: code, unitPrice, insuranceCount } = insurance;
    const count = (products.get(code)?.count ?? 0) + (insuranceCount || 1);
    products.set(code, { code, unitPrice, count });
  }
  return [...products.values()];
}
