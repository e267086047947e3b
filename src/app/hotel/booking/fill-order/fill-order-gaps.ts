import { FormGaps } from '@app/booking/form-gaps';

/** The parts of a hotel booking that may need the user, from the top. */
const places = ['guests', 'overrun', 'customField', 'contact'] as const;
export type HotelFillOrderPlace = (typeof places)[number];

export const hotelFillOrderGaps = (customFieldName = '') =>
  new FormGaps(places, {
    guests: ['请完善入住人信息', 'guests'],
    reason: ['请选择超标原因', 'overrun'],
    forbidden: ['超标禁止下单', 'overrun'],
    customField: [`请填写${customFieldName}`, 'customField'],
    contact: ['请完善联系人信息 ', 'contact'],
  });
