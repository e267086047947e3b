import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type { OrderProductType } from '../../src/app/core/constants/kinds.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import type { Order } from './orders.ts';
import type { OrderUnit, Stage } from './stages.ts';
import type { ServerState } from '../server-state.ts';

/** The rules of one product for the shared order functions. Each product registers its own. */
export interface ProductRules<Product = unknown> {
  bizType: OrderProductType;
  /** The demo orders of the product. */
  seeds(serverState: ServerState): Order<Product>[];
  /** The status code of an order, or of a single ticket or night. */
  codeOf(stage: Stage, units: readonly OrderUnit[]): OrderStatus;
  /** Releases seats or rooms: those of a cancelled order, or those of refunded and changed units. */
  released?(serverState: ServerState, order: Order<Product>, units: readonly OrderUnit[]): void;
  /** Price of one unit without fees, needed if lists may show an order without its refunded units. */
  priceOf?(order: Order<Product>, unit: OrderUnit): number;
  /** The refunded amount, if the order shows it once everything was refunded. */
  refundOf?(order: Order<Product>): number;
  /** The product's own fields of an authorisation. */
  sheetOf?(order: Order<Product>): Partial<AuthorizeSheet>;
  /** For tests: moves refunds and changes of an order to the next step of the fee table. */
  raiseFees?(order: Order<Product>): void;
  /** Minutes that an order can be paid; 30 by default. */
  payMinutes?: number;
  /** Stages in which an order can be cancelled; only "UnPaid" by default. */
  cancellable?: readonly Stage[];
  /** While the refund or change of one unit is open, the others can't be refunded or changed. */
  isLockedWhileWaiting?: boolean;
  /** A free change must be confirmed by a payment of 0. */
  isFreeChangeConfirmed?: boolean;
  /** Printed below the demo accounts when the gateway starts. */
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
