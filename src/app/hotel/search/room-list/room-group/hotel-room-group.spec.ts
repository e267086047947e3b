/*
 * Renders the room group with its child components and taps the buttons by their text, as a user
 * would. `show` collects all three outputs in one list, so a test sees the order of the events and
 * also that no others came. `room` and `plan` build the data, and each test overrides only what it
 * is about.
 */
import { TestBed } from '@angular/core/testing';
import type { HotelRatePlan, HotelRoom } from '../../../records';
import type { HotelSupplierRooms } from '../supplier-rooms';
import { HotelRoomGroupComponent } from './hotel-room-group.component';

/**
 * The total of 1000 isn't a multiple of the three nights at 333, and the page is expected to show
 * ¥333. `more` comes last, so it can replace any default.
 */
const plan = (name: string, more: Partial<HotelRatePlan> = {}): HotelRatePlan => ({
  ratePlanCode: name,
  ratePlanName: name,
  supplier: 'Wjs',
  salesAmount: 1000,
  dayPrices: ['a', 'b', 'c'].map(date => ({ date, salesAmount: 333 })),
  roomCount: 9,
  ...more,
});
/**
 * Without plans in the call, the room gets a single one and is therefore shown as
 * `app-hotel-lowest-room`.
 */
const room = (roomName: string, type: string, ...ratePlans: HotelRatePlan[]): HotelRoom => ({
  roomCode: roomName,
  roomName,
  supplier: 'Wjs',
  type,
  ratePlans: ratePlans.length ? ratePlans : [plan('不含早')],
});

async function show(supplierType: string, roomList: HotelSupplierRooms) {
  const fixture = TestBed.createComponent(HotelRoomGroupComponent);
  fixture.componentRef.setInput('supplierType', supplierType);
  // `roomList` is a required input, and reading it before it has a value throws. So it is set
  // before the first rendering.
  fixture.componentRef.setInput('roomList', roomList);
  const events: string[] = [];
  fixture.componentInstance.supplierChange.subscribe(type => events.push(type));
  fixture.componentInstance.placeOrder.subscribe(({ ratePlan }) =>
    events.push(`book ${ratePlan.ratePlanName}`),
  );
  fixture.componentInstance.showDetail.subscribe(({ ratePlan }) =>
    events.push(`show ${ratePlan.ratePlanName}`),
  );
  // Waits until the inputs are rendered. `tap` waits in the same way after each click, so a test
  // can check the page at once.
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  const tap = async (text: string) => {
    const all = [...root.querySelectorAll<HTMLElement>('button, ion-button')];
    // Compares the whole text of a button, including its visually hidden part. If no button
    // matches, the call on undefined throws and the test fails.
    all.find(button => button.textContent!.trim() === text)!.click();
    await fixture.whenStable();
  };
  return { root, tap, events };
}
const count = (root: HTMLElement, selector: string) => root.querySelectorAll(selector).length;

it('hides sold-out rooms and those after the tenth until the user asks for them', async () => {
  const available = Array.from({ length: 12 }, (_, index) => room(`房${index}`, 'Wjs'));
  const { root, tap } = await show('Wjs', { available, unavailable: [room('售完的房', 'Wjs')] });
  expect(count(root, 'app-hotel-lowest-room')).toBe(10);
  await tap('查看全部房型');
  expect(count(root, 'app-hotel-lowest-room')).toBe(12);
  await tap('查看售罄房型');
  expect(root.textContent).toContain('售完的房');
  // The texts of both buttons start with "查看", so this shows that neither is left when everything
  // is open.
  expect(root.textContent).not.toContain('查看');
});

it('links recommended rooms to all rooms of their supplier', async () => {
  // The two Protocol rooms are neighbours and share one button, below the second of them.
  const available = [room('a', 'Protocol'), room('b', 'Protocol'), room('c', 'MeiTuan')];
  const { tap, events } = await show('Recommend', { available });
  await tap('查看协议价全部房型');
  await tap('查看美团全部房型');
  expect(events).toEqual(['Protocol', 'MeiTuan']);
});

it('lists the rate plans of a room; a sold-out plan only opens its details', async () => {
  // Six plans are two more than the card shows at first, so the test sees four rows, then a button
  // for the other two, then six rows.
  const plans = ['一', '二', '三', '四', '五', '六'].map(name => plan(name));
  plans[1] = plan('二', { roomCount: 0 });
  plans[2] = plan('三', { roomCountMin: 2 });
  const { root, tap, events } = await show('Wjs', { available: [room('大床房', 'Wjs', ...plans)] });
  await tap('大床房');
  expect(count(root, '.plan')).toBe(4);
  await tap('二');
  // The text is the button's title, then the hidden plan name and price.
  await tap('2间起订 三 ¥333');
  // Opening the list sent no event. The tap on the booking button gave no "show 三" either,
  // although the button is inside the row that opens the details.
  expect(events).toEqual(['show 二', 'book 三']);
  expect(root.querySelectorAll('.plan')[1].textContent).toContain('售罄');
  expect(root.querySelector('.plan')!.textContent).toContain('¥333');
  await tap('查看剩余2 个价格');
  expect(count(root, '.plan')).toBe(6);
});
