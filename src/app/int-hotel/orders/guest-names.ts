import { NameUtils } from '@app/shared/format/names/name-utils';
import type { IntHotelOrderGuest } from '../order-records';

/** The Chinese and the English name of a guest, or only the English one if there is no Chinese name. */
export function guestNames(guest: IntHotelOrderGuest): string[] {
  const names = [guest.name, NameUtils.getName(guest, true)].filter(name => !!name);
  return [...new Set(names as string[])];
}
