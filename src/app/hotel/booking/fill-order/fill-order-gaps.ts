import { FormGaps } from '@app/booking/form-gaps';

/** The parts of a hotel booking that may need the user, from the top. */
const places = ['rooms', 'guests', 'overrun', 'customField', 'contact'] as const;
export type HotelFillOrderPlace = (typeof places)[number];

export const hotelFillOrderGaps = (customFieldName = '', breach = '', roomsRefused = '') =>
  new FormGaps(places, {
    rooms: [roomsRefused, 'rooms'],
    guests: ['请完善入住人信息', 'guests'],
    overrun: [breach, 'overrun'],
    customField: [`请填写${customFieldName}`, 'customField'],
    contact: ['请完善联系人信息 ', 'contact'],
  });
