import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type { OrderProductType } from '../../src/app/core/constants/kinds.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import type { Order } from './orders.ts';
import type { OrderUnit, Stage } from './stages.ts';
import type { ServerState } from '../server-state.ts';

/** The rules of a product, for the functions that handle all orders. Each product registers its own. */
export interface ProductRules<Product = unknown> {
  bizType: OrderProductType;
  /** The demo orders that exist when the gateway starts. */
  seeds(serverState: ServerState): Order<Product>[];
  /**
   * Returns the status code of an order in this stage with these tickets or nights. To get the code of a
   * single ticket, pass only this ticket.
   */
  codeOf(stage: Stage, units: readonly OrderUnit[]): OrderStatus;
  /**
   * Called when tickets or nights are refunded, changed or cancelled. Makes their seats or rooms available
   * again.
   */
  released?(serverState: ServerState, order: Order<Product>, units: readonly OrderUnit[]): void;
  /**
   * The price of one ticket or night without fees. With this function, the itinerary shows a partly refunded
   * order at the price of what is left. Without it, the price stays the same.
   */
  priceOf?(order: Order<Product>, unit: OrderUnit): number;
  /**
   * The amount that a completely refunded order shows. Without this function, the order still shows its
   * price.
   */
  refundOf?(order: Order<Product>): number;
  /** The product's own data in an authorisation, for the employee who decides about it. */
  sheetOf?(order: Order<Product>): Partial<AuthorizeSheet>;
  /** For tests: raises the refund and change fees of an order by one step, as if the trip were closer. */
  raiseFees?(order: Order<Product>): void;
  /** How many minutes the user has to pay an order; 30 by default. */
  payMinutes?: number;
  /** The stages in which the user can cancel an order; only "UnPaid" by default. */
  cancellable?: readonly Stage[];
  /** Whether the order's other tickets must wait while a refund or change of one ticket is open. */
  isLockedWhileWaiting?: boolean;
  /**
   * Whether the user must "pay" 0 yuan to confirm a free ticket change. For other products, a free change
   * needs no payment.
   */
  isFreeChangeConfirmed?: boolean;
  /** Notes for developers, printed below the demo accounts when the gateway starts. */
  hints?: string;
}

const products = new Map<string, ProductRules>();

export function registerProduct<Product = undefined>(rules: ProductRules<Product>): void {
  products.set(rules.bizType, rules as ProductRules);
}

export const allProducts = (): ProductRules[] => [...products.values()];

export function productOf({ bizType }: { bizType: string }): ProductRules {
  const found = products.get(bizType);
  if (!found) throw new Error(`nobody has registered the product ${bizType}`);
  return found;
}
