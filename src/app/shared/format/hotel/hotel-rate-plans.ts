import { groupBy } from '../group-by';

/** The groups in which a hotel's rate plans are shown, in this order. */
export const HotelSupplierTypes = [
  { type: 'Recommend', name: '推荐产品', available: false },
  { type: 'Protocol', name: '协议价', available: false },
  { type: 'QianTao', name: '代理商A', available: false },
  { type: 'Wjs', name: '代理商B', available: false },
  { type: 'MeiTuan', name: '美团', available: false },
  // Suppliers that this list doesn't name.
  { type: 'Other', name: '其他代理商', available: false },
];

export interface RatePlanForGrouping {
  supplier?: string;
  /** The code of the price that the organisation has agreed with the hotel. Empty for other prices. */
  protocolCode?: string | null;
  salesAmount: number;
  /** The number of rooms left. The rate plan is sold out if this is 0 or absent. */
  roomCount?: number | null;
  hasBreakfast?: boolean;
}

export interface RoomForGrouping<Plan extends RatePlanForGrouping = RatePlanForGrouping> {
  supplier?: string;
  ratePlans?: Plan[] | null;
  /**
   * The group in which the room is shown: a `type` of `HotelSupplierTypes`. Set by
   * `groupRatePlansBySupplier`.
   */
  type?: string;
}

export interface RatePlanGroup<Room> {
  available?: Room[];
  unavailable?: Room[];
}

export function getHotelSupplierName(type: string | null | undefined): string {
  return HotelSupplierTypes.find(item => item.type === type && type !== 'Recommend')?.name ?? '';
}

export function isRatePlanAvailable(plan: Pick<RatePlanForGrouping, 'roomCount'>): boolean {
  return !!plan.roomCount;
}

export function hasAvailableRatePlan(room: {
  ratePlans?: Pick<RatePlanForGrouping, 'roomCount'>[] | null;
}): boolean {
  return !!room.ratePlans?.some(isRatePlanAvailable);
}

/**
 * Returns the rate plan whose price is shown for the room: the cheapest one that isn't sold out, or the
 * cheapest one if all are. `plans` must be sorted by price.
 */
export const leadingRatePlan = <Plan extends Pick<RatePlanForGrouping, 'roomCount'>>(
  plans: readonly Plan[] | null | undefined,
): Plan | undefined => plans?.find(isRatePlanAvailable) ?? plans?.[0];

const byAmount = (a: RatePlanForGrouping, b: RatePlanForGrouping) => a.salesAmount - b.salesAmount;
const byLeadingAmount = (a: RoomForGrouping, b: RoomForGrouping) =>
  byAmount(leadingRatePlan(a.ratePlans)!, leadingRatePlan(b.ratePlans)!);

/**
 * Returns several copies of a room, each with some of its rate plans: for each supplier, one copy with the
 * prices that the organisation has agreed with the hotel, and one with the other prices. The cheapest rate
 * plan comes first.
 */
function splitRoom<Room extends RoomForGrouping>(room: Room): { type: string; room: Room }[] {
  const withPlans = (type: string, ratePlans: RatePlanForGrouping[]) =>
    ratePlans.length ? [{ type, room: { ...room, type, ratePlans: ratePlans.sort(byAmount) } }] : [];
  const supplierType = HotelSupplierTypes.find(({ type }) => type === room.supplier)?.type ?? 'Other';
  return [...groupBy(room.ratePlans ?? [], plan => plan.supplier).values()].flatMap(plans => {
    const agreed = plans.filter(plan => plan.protocolCode);
    const others = plans.filter(plan => !plan.protocolCode);
    return [...withPlans('Protocol', agreed), ...withPlans(supplierType, others)];
  });
}

/**
 * Returns the two cheapest of these rooms for the group "Recommend". Each has at most two rate plans: the
 * cheapest one with breakfast and the cheapest one without.
 */
function recommend<Room extends RoomForGrouping>(rooms: Room[]): Room[] {
  return rooms
    .map(room => {
      const plans = room.ratePlans!.filter(isRatePlanAvailable);
      const cheapest = [plans.find(plan => plan.hasBreakfast), plans.find(plan => !plan.hasBreakfast)];
      return { ...room, ratePlans: cheapest.filter(plan => plan !== undefined).sort(byAmount) };
    })
    .sort(byLeadingAmount)
    .slice(0, 2);
}

/**
 * Groups a hotel's rooms by the types in `HotelSupplierTypes`, the cheapest rooms first. The two cheapest
 * rooms of every group are also in the group "Recommend". `rooms` stays unchanged.
 */
export function groupRatePlansBySupplier<Room extends RoomForGrouping>(
  rooms: readonly Room[] | null | undefined,
): Map<string, RatePlanGroup<Room>> {
  const groups = new Map<string, RatePlanGroup<Room>>();
  const copies = (rooms ?? []).flatMap(splitRoom).sort((a, b) => byLeadingAmount(a.room, b.room));
  for (const { type, room } of copies) {
    const group = groups.get(type) ?? {};
    (group[hasAvailableRatePlan(room) ? 'available' : 'unavailable'] ??= []).push(room);
    groups.set(type, group);
  }
  const recommended = [...groups.values()]
    .flatMap(group => (group.available ? [recommend(group.available)] : []))
    .sort((a, b) => byLeadingAmount(a[0], b[0]));
  return groups.set('Recommend', { available: recommended.flat() });
}
