/*
 * Checks how the booking form becomes an order request, and when the guests count as having
 * another nationality. The fixtures describe two rooms for two adults with one guest each, so
 * empty places are covered too. Each test changes only the part of the fixtures that it is about.
 */
import type { OrderInvoice } from '@app/invoice/records';
import type { TravelEmployee } from '@app/people/records';
import type { IntHotelPlaceOrderData } from '../../records';
import { type IntHotelBookingForm, isOtherNationality, placeOrderRequestOf } from './booking-request';

/**
 * The overrides come last, so even an explicit undefined replaces a default. The nationality cases
 * below need this.
 */
const guest = (id: string, more: Partial<TravelEmployee> = {}): TravelEmployee => ({
  id,
  surnameEn: 'LIN',
  givenNameEn: 'ZHIYUAN',
  nationality: 'CN',
  departmentId: 'd',
  projectId: 'p',
  approvalId: 'a',
  approvalNo: 'A1',
  ...more,
});
/**
 * The cast allows a fixture with only some of the fields.
 */
const data = {
  detail: { hotelId: 'h' },
  ratePlan: { ratePlanId: 'r' },
  context: { checkInDate: '2027-01-10', checkOutDate: '2027-01-12', cityCode: 'SIN', nationality: 'CN' },
  roomData: { roomCount: 2, adultCount: 2, childCount: 0, childAges: [] },
  roomId: 'type-7',
} as IntHotelPlaceOrderData;
/**
 * The empty place comes first in one room and last in the other, so the position of a gap must not
 * matter.
 */
const form: IntHotelBookingForm = {
  isOnBusiness: true,
  rooms: [
    [undefined, guest('1', { surnameCn: '林', givenNameCn: '知远' })],
    [guest('2'), undefined],
  ],
  contact: { name: '林知远', mobile: '13800138000', email: 'a@b.cn' },
  specialNotes: 'High floor',
};

it('the request numbers the rooms and lists the guests of each', () => {
  const request = placeOrderRequestOf(data, form);
  expect(request.identifier).toEqual({ hotelId: 'h', ratePlanId: 'r', roomId: 'type-7' });
  // The first guest has a Chinese name, which is used as it is. The second has only an English
  // one, which becomes surname, slash, given name.
  expect(request.rooms.map(({ roomId, travelers }) => [roomId, travelers.map(({ name }) => name)])).toEqual([
    [1, ['林知远']],
    [2, ['LIN/ZHIYUAN']],
  ]);
  expect(request.rooms[0].travelers[0]).toMatchObject({
    belongedDeptId: 'd',
    projectId: 'p',
    approvalNo: 'A1',
  });
  expect(request).toMatchObject({ travelType: 'OnBusiness', needInvoice: false });
  // Asks for the key to be absent, which is stricter than a value of undefined.
  expect(request).not.toHaveProperty('invoice');
  expect(request).not.toHaveProperty('customizeData');
});

it('the request for a private trip contains no data of the organisation', () => {
  const invoice = { title: '林知远' } as OrderInvoice;
  const request = placeOrderRequestOf(data, { ...form, isOnBusiness: false, invoice });
  expect(request).toMatchObject({ travelType: 'OnPrivate', needInvoice: true, invoice });
  const [traveller] = request.rooms[0].travelers;
  expect(traveller).toMatchObject({ travellerType: 'Employee', referenceId: '1' });
  // The fixture guest has all four values, so they are missing here only because the trip is
  // private.
  for (const key of ['belongedDeptId', 'projectId', 'approvalId', 'approvalNo']) {
    expect(traveller).not.toHaveProperty(key);
  }
});

// In the last case one nationality is unknown. It counts as the searched one, so the result is
// false although the other guest is from the US.
it.each([
  [['US', 'US'], true],
  [['CN', 'US'], false],
  [['US', undefined], false],
])('guests from %s may have to pay a surcharge: %s', (nationalities, isOther) => {
  const rooms = [nationalities.map(nationality => guest('1', { nationality }))];
  expect(isOtherNationality(rooms, 'CN')).toBe(isOther);
});
