import { groupBy } from '../group-by';

/** Groups of rate plans in display order; the room list marks those that its hotel offers. */
export const HotelSupplierTypes = [
  { type: 'Recommend', name: '推荐产品', available: false },
  { type: 'Protocol', name: '协议价', available: false },
  { type: 'QianTao', name: '代理商A', available: false },
  { type: 'Wjs', name: '代理商B', available: false },
  { type: 'MeiTuan', name: '美团', available: false },
];

export interface RatePlanForGrouping {
  supplier?: string;
  /** Not empty for a price agreed with the organisation. */
  protocolCode?: string | null;
  salesAmount: number;
  /** 0 or absent: sold out. */
  roomCount?: number | null;
  hasBreakfast?: boolean;
}

export interface RoomForGrouping<Plan extends RatePlanForGrouping = RatePlanForGrouping> {
  supplier?: string;
  ratePlans?: Plan[] | null;
  /** Set on the copies: the type of the group that they belong to. */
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

/** The rate plan that gives a room its price "from": the first available one of plans in order of price. */
export const leadingRatePlan = <Plan extends Pick<RatePlanForGrouping, 'roomCount'>>(
  plans: readonly Plan[] | null | undefined,
): Plan | undefined => plans?.find(isRatePlanAvailable) ?? plans?.[0];

const byAmount = (a: RatePlanForGrouping, b: RatePlanForGrouping) => a.salesAmount - b.salesAmount;
const byLeadingAmount = (a: RoomForGrouping, b: RoomForGrouping) =>
  byAmount(leadingRatePlan(a.ratePlans)!, leadingRatePlan(b.ratePlans)!);

/** One copy of the room for each supplier of its plans, agreed prices apart, the cheapest plan first. */
function splitRoom<Room extends RoomForGrouping>(room: Room): { type: string; room: Room }[] {
  const withPlans = (type: string, ratePlans: RatePlanForGrouping[]) =>
    ratePlans.length ? [{ type, room: { ...room, type, ratePlans: ratePlans.sort(byAmount) } }] : [];
  return [...groupBy(room.ratePlans ?? [], plan => plan.supplier).values()].flatMap(plans => {
    const agreed = plans.filter(plan => plan.protocolCode);
    const others = plans.filter(plan => !plan.protocolCode);
    return [...withPlans('Protocol', agreed), ...withPlans(room.supplier ?? '', others)];
  });
}

/** The two cheapest rooms, each with its cheapest plan with and without breakfast that can be booked. */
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

/** The groups by type, rooms in order of price, recommended rooms last. The given rooms don't change. */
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
