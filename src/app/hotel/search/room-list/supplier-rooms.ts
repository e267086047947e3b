import {
  HotelSupplierTypes,
  type RatePlanGroup,
  groupRatePlansBySupplier,
} from '@app/shared/format/hotel/hotel-rate-plans';
import type { HotelRatePlan, HotelRoom } from '../../records';

export type HotelSupplierRooms = RatePlanGroup<HotelRoom>;

export interface HotelSupplierChoice {
  type: string;
  /**
   * The rooms in the selected tab of the room list: "推荐产品", "协议价" or the rooms of one agency, such as "代理商A".
   * Absent if the tab has no rooms.
   */
  roomList?: HotelSupplierRooms;
}

/** The room and rate plan that the user tapped, to see the details or to book. */
export interface HotelRoomOffer {
  room: HotelRoom;
  ratePlan: HotelRatePlan;
}

export interface SupplierGroups {
  groups: ReadonlyMap<string, HotelSupplierRooms>;
  /** The supplier tabs; empty if there is only one supplier. */
  tabs: readonly { type: string; name: string }[];
  /** The supplier tab that is selected first. */
  first: string;
}

export function supplierGroupsOf(rooms: readonly HotelRoom[] | undefined): SupplierGroups {
  const groups = groupRatePlansBySupplier(rooms);
  const isBookable = (type: string) => !!groups.get(type)?.available?.length;
  const offered = HotelSupplierTypes.filter(({ type }) => isBookable(type));
  // Shows tabs only if there are at least two suppliers. The first tab, "Recommend", has the rooms of all
  // suppliers, so with a single supplier both tabs would show the same rooms.
  if (offered.length > 2) return { groups, tabs: offered, first: offered[0].type };
  const types = [...groups.keys()];
  return { groups, tabs: [], first: types.find(isBookable) ?? types[0] };
}
