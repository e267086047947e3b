import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type { OrderProductType } from '../../src/app/core/constants/kinds.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import type { Order } from './orders.ts';
import type { OrderUnit, Stage } from './stages.ts';
import type { ServerState } from '../server-state.ts';

/** What the order book has to know of a product; each registers itself from its own folder. */
export interface ProductRules<Product = unknown> {
  bizType: OrderProductType;
  /** Its orders in a new serverState. */
  seeds(serverState: ServerState): Order<Product>[];
  /** The status as the dictionary of the product codes it; of one unit when it is asked for a ticket or a night. */
  codeOf(stage: Stage, units: readonly OrderUnit[]): OrderStatus;
  /** Puts seats or rooms back on sale: all that were still held when an order is given up, or those returned or changed. */
  released?(serverState: ServerState, order: Order<Product>, units: readonly OrderUnit[]): void;
  /** What one unit costs without fees, where lists may show an order without the units that were given back. */
  priceOf?(order: Order<Product>, unit: OrderUnit): number;
  /** What came back, where an order tells of its refund once everything was given back. */
  refundOf?(order: Order<Product>): number;
  /** What an authorisation sheet tells of the product; all else stands there already. */
  sheetOf?(order: Order<Product>): Partial<AuthorizeSheet>;
  /** Has refunds and changes cost as much as after the next step of the fee table; tests use it. */
  raiseFees?(order: Order<Product>): void;
  /** How long an order waits for its payment; 30 unless given. */
  payMinutes?: number;
  /** Where an order can be given up; while it waits for its payment unless given. */
  cancellable?: readonly Stage[];
  /** While one unit waits for its return or change, the others have to wait, too. */
  isLockedWhileWaiting?: boolean;
  /** A change that costs nothing waits until it is confirmed: by a payment of 0. */
  isFreeChangeConfirmed?: boolean;
  /** Printed under the demo accounts. */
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
