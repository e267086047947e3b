import {
  HotelSupplierTypes,
  type RatePlanGroup,
  groupRatePlansBySupplier,
} from '@app/shared/format/hotel/hotel-rate-plans';
import type { HotelRatePlan, HotelRoom } from '../../records';

export type HotelSupplierRooms = RatePlanGroup<HotelRoom>;

export interface HotelSupplierChoice {
  type: string;
  /** Absent when the hotel has no rooms of that type. */
  roomList?: HotelSupplierRooms;
}

/** What the user tapped, to look at it or to book it. */
export interface HotelRoomOffer {
  room: HotelRoom;
  ratePlan: HotelRatePlan;
}

export interface SupplierGroups {
  groups: ReadonlyMap<string, HotelSupplierRooms>;
  /** The types to choose from; none when there is just one. */
  tabs: readonly { type: string; name: string }[];
  /** Shown until the user chooses another. */
  first: string;
}

export function supplierGroupsOf(rooms: readonly HotelRoom[] | undefined): SupplierGroups {
  const groups = groupRatePlansBySupplier(rooms);
  const isBookable = (type: string) => !!groups.get(type)?.available?.length;
  const offered = HotelSupplierTypes.filter(({ type }) => isBookable(type));
  // "Recommend" gathers the others, and says nothing new beside a single one.
  if (offered.length > 2) return { groups, tabs: offered, first: offered[0].type };
  const types = [...groups.keys()];
  return { groups, tabs: [], first: types.find(isBookable) ?? types[0] };
}
