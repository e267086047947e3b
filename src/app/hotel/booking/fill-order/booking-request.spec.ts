/*
 * Checks how the booking form becomes an order request and how an order is fingerprinted to
 * recognise duplicates. All cases start from one form and override single fields, so a change to
 * that form affects each request test here.
 */
import type { OrderInvoice } from '@app/invoice/records';
import type { HotelEmployeeGuest } from '../../order-records';
import { type HotelBookingForm, placeOrderRequestOf, fingerprintOf } from './booking-request';

/**
 * This guest has a department, a project and a reason for the price, while `smith` has just an id
 * and a name. Together they cover filled and missing optional fields.
 */
const lin: HotelEmployeeGuest = {
  id: '1',
  surnameCn: '林',
  givenNameCn: '知远',
  departmentId: 'd',
  projectId: 'p',
  overPriceReasonText: '协议酒店满房',
};
const smith = { id: '2', surnameEn: 'SMITH', givenNameEn: 'ANN' };
const form: HotelBookingForm = {
  isOnBusiness: true,
  guests: [lin, undefined, smith],
  pricingResultId: 'price',
  contact: { name: '林知远', mobile: '13800138000', email: '' },
  specialNotes: '',
};
const invoice = { title: '林知远' } as OrderInvoice;

it.each([
  [true, 'OnBusiness', 'Employee', ['d', undefined]],
  [false, 'OnPrivate', 'FrequentTraveller', [undefined, undefined]],
])('guests are sent with the travel type (business: %s)', (isOnBusiness, travelType, kind, departments) => {
  const request = placeOrderRequestOf({ ...form, isOnBusiness });
  expect(request).toMatchObject({ travelType, pricingResultId: 'price', contact: form.contact });
  expect(request.travelers).toMatchObject([
    { referenceId: '1', name: '林知远', travellerType: kind, overPriceReasonText: '协议酒店满房' },
    { referenceId: '2', name: 'SMITH/ANN', travellerType: kind },
  ]);
  // Compared separately to show that a private trip drops the department even though the guest has
  // one: "d" on business, undefined otherwise.
  expect(request.travelers.map(({ belongedDeptId }) => belongedDeptId)).toEqual(departments);
});

it.each<[string, Partial<HotelBookingForm>, object]>([
  ['no optional values if the form has none', {}, { needInvoice: false }],
  ['no custom field if the user has left it empty', { customizeData: '' }, { needInvoice: false }],
  ['the custom field', { customizeData: 'A-7' }, { needInvoice: false, customizeData: 'A-7' }],
  ['the invoice', { invoice }, { needInvoice: true, invoice }],
  [
    'the latest arrival time',
    { latestArrivalTime: '18:00' },
    { needInvoice: false, latestArrivalTime: '18:00' },
  ],
])('the order request of a hotel contains %s', (_name, more, expected) => {
  const request = placeOrderRequestOf({ ...form, ...more });
  // Picks out the optional fields so that each case states them completely. `toEqual` treats a
  // missing key and an undefined value alike, but an empty string for `customizeData` would fail.
  const { needInvoice, invoice, customizeData, latestArrivalTime } = request;
  const extras = { needInvoice, invoice, customizeData, latestArrivalTime };
  expect(extras).toEqual(expected);
});

it('a duplicate order is recognised by its hotel stay and guests', () => {
  const hotel = { hotelNameCn: '云栖', checkInDate: '2027-01-10' };
  // Each person is a list of values that has to contain the name; `arrayContaining` leaves room
  // for further values.
  expect(fingerprintOf(hotel, [lin, smith])).toEqual({
    trip: { hotel },
    people: [expect.arrayContaining(['林知远']), expect.arrayContaining(['SMITH/ANN'])],
  });
});
