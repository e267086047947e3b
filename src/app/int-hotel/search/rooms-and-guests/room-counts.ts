import type { IntHotelRoomData } from '../../records';

export interface RoomCounter {
  key: 'roomCount' | 'adultCount' | 'childCount';
  label: string;
  least: number;
  most: number;
}

export const roomCounters: readonly RoomCounter[] = [
  { key: 'roomCount', label: '房间数量', least: 1, most: 4 },
  { key: 'adultCount', label: '成人数', least: 1, most: 8 },
  { key: 'childCount', label: '儿童数', least: 0, most: 5 },
];

/** The number of people in one room, which the request for the hotel list needs. */
export const personCountOf = ({ adultCount, childCount }: IntHotelRoomData): number =>
  adultCount + childCount;

/**
 * Returns a text such as "2成人，1儿童". From two rooms on, it begins with "每间", because the counts are those of one
 * room.
 */
export const guestsText = ({ roomCount, adultCount, childCount }: IntHotelRoomData): string =>
  `${roomCount > 1 ? '每间' : ''}${adultCount}成人${childCount ? `，${childCount}儿童` : ''}`;

/** Changes a count within its limits. A new child starts with the age 0. */
export function withStep(
  data: IntHotelRoomData,
  { key, least, most }: RoomCounter,
  step: number,
): IntHotelRoomData {
  const count = data[key] + step;
  if (count < least || count > most) return data;
  const { childAges } = data;
  const ages = step > 0 ? [...childAges, 0] : childAges.slice(0, -1);
  return { ...data, [key]: count, childAges: key === 'childCount' ? ages : childAges };
}
