import { MissingFields } from '@app/booking/missing-fields';

/** Sections of the booking form that can have errors, from top to bottom. */
const sections = ['guests', 'overrun', 'customField', 'contact'] as const;
export type HotelFillOrderSection = (typeof sections)[number];

export const hotelFillOrderErrors = (customFieldName = '', violation = '') =>
  new MissingFields(sections, {
    guests: ['请完善入住人信息', 'guests'],
    overrun: [violation, 'overrun'],
    customField: [`请填写${customFieldName}`, 'customField'],
    contact: ['请完善联系人信息 ', 'contact'],
  });
