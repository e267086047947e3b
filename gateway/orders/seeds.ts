import { moment } from '../clock.ts';
import { payWindowOf } from './stages.ts';
import type { OrderSheet, OrderUnit, Stage } from './stages.ts';
import type { Order } from './orders.ts';

type OwnParts<Product> = Pick<Order<Product>, 'amount' | 'units' | 'summary' | 'product'>;
/** The fields of a demo order that don't depend on its product. */
type CommonParts = Omit<Order, keyof OwnParts<unknown>>;

/**
 * The time until the next step of a demo order: so long that the order stays in its stage while the gateway
 * runs.
 */
const farDue = 12 * 3_600_000;

/** Employees whose organisation pays for their orders. */
const onCredit = ['emp-lin-haiyue', 'emp-zhou-haiyue', 'emp-gu-audit'];

function commonPartsOf(
  bizType: Order['bizType'],
  employeeId: string,
  facts: string[],
  sheet?: OrderSheet,
): CommonParts {
  const [id, stage, age] = facts;
  const isMinutes = age.endsWith('m');
  const placedAt = Date.now() - (isMinutes ? parseInt(age) * 60_000 : Number(age) * 86_400_000 + 3_600_000);
  const isWaiting = ['UnPaid', 'Verifying'].includes(stage);
  const due = isMinutes ? placedAt + payWindowOf({ bizType }) : Date.now() + farDue;
  const isPrivate = employeeId === 'emp-lin-member' || employeeId === 'emp-lin-civil';
  return {
    id,
    bigOrderId: `8${id}`,
    bigOrderNo: `${bizType[0]}${id}`,
    bizType,
    employeeId,
    travelType: isPrivate ? 'OnPrivate' : 'OnBusiness',
    flag: 'Normal',
    payMode: onCredit.includes(employeeId) ? 'CorpCredit' : 'Personally',
    placedAt,
    paidAt: isWaiting || stage === 'Cancelled' ? undefined : placedAt,
    stage: stage as Stage,
    due: isWaiting ? due : undefined,
    sheets: sheet ? [{ ...sheet }] : [],
  };
}

/**
 * Makes records from the entries of a demo table. An entry that fails is logged and skipped, so the others
 * still appear.
 */
export const seedEach = <Entry, Made>(
  entries: readonly Entry[],
  make: (entry: Entry) => Made | Made[],
): Made[] =>
  entries.flatMap(entry => {
    try {
      return make(entry);
    } catch (error) {
      console.error('gateway: a demo order is left out:', entry, error);
      return [];
    }
  });

/**
 * Reads the demo orders of a product from a table. A line without " | " names the employee who has placed the
 * orders below it. All other lines begin with id, stage and days since the booking. `partsOf` reads the rest,
 * which differs between the products. Examples:
 * - "260100733 Issued 3 | …": booked 3 days ago, all tickets are valid.
 * - "260700202 Issued:Returned,Booked 3 | …": the first ticket was refunded, all others are valid.
 * - "260700201 UnPaid 5m | …": booked 5 minutes ago. As usual, it must be paid within 30 minutes.
 * - "260200130 UnPaid 0 | …": booked today. It can be paid for 12 hours, so that you can try it all day.
 */
export function seedOrders<Product>(
  bizType: Order['bizType'],
  table: string,
  sheets: Record<string, OrderSheet>,
  partsOf: (cells: string[], order: CommonParts) => OwnParts<Product> & Partial<Order<Product>>,
): Order<Product>[] {
  let employeeId = '';
  return seedEach(table.trim().split('\n'), (line): Order<Product>[] => {
    const [first, ...cells] = line.split(' | ');
    if (!cells.length) {
      employeeId = first;
      return [];
    }
    const [id, status, age, ...facts] = first.split(' ');
    const [stage, unitStates = 'Booked'] = status.split(':');
    const states = unitStates.split(',') as OrderUnit['state'][];
    const order = commonPartsOf(bizType, employeeId, [id, stage, age], sheets[id]);
    const parts = partsOf([facts.join(' '), ...cells], order);
    const units = parts.units.map((unit, index): OrderUnit => {
      const state = states[Math.min(index, states.length - 1)];
      return { ...unit, state, due: state.endsWith('Apply') ? Date.now() + farDue : undefined };
    });
    const due = parts.due ?? order.due ?? units.find(one => one.due)?.due;
    return [{ ...order, ...parts, units, due }];
  });
}

/** The date and time of a demo trip. "25:30" is 01:30 on the next day. */
export function at(days: string, time: string): string {
  const [hour, minute] = time.split(':');
  const clockHour = String(Number(hour) % 24).padStart(2, '0');
  return moment(Number(days) + Math.floor(Number(hour) / 24), `${clockHour}:${minute}:00`);
}

/** Makes one ticket for each traveller on each flight or train. */
export const ticketsOf = (names: readonly string[], legs: number): OrderUnit[] =>
  names
    .flatMap(name => Array.from({ length: legs }, (_, leg) => ({ name, leg })))
    .map((ticket, index) => ({ ...ticket, id: String(index + 1), state: 'Booked' }));
