import { NameUtils } from '@app/shared/format/names/name-utils';
import type { IntHotelOrderGuest } from '../order-records';

/** Both names of a guest. Without a Chinese name, both are the English one, which is then listed once. */
export function guestNames(guest: IntHotelOrderGuest): string[] {
  const names = [guest.name, NameUtils.getName(guest, true)].filter(name => !!name);
  return [...new Set(names as string[])];
}
