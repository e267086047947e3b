/*
 * Tests `IntHotelSubmitService` together with the real `IntHotelFillOrderStore`, while the
 * services around them are replaced by small fakes. `setup` builds both and waits for the store to
 * load; its `order` helper then taps the order button and returns the toast texts. The fake
 * `attempt` runs the checks and sends the order only if they pass, so the tests can tell from
 * `placeOrder` whether an order went out.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, firstValueFrom, of } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { type PlaceOrderOptions, PlaceOrderService } from '@app/booking/place-order.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import type { OrderInvoice } from '@app/invoice/records';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { IntHotelGuest, IntHotelPlaceOrderRequest } from '../../order-records';
import type { IntHotelPlaceOrderData } from '../../records';
import { IntHotelSearchService } from '../../search/int-hotel-search.service';
import { IntHotelFillOrderStore } from './int-hotel-fill-order-store.service';
import { IntHotelFillOrderService } from './int-hotel-fill-order.service';
import { type FormBlocks, IntHotelSubmitService } from './int-hotel-submit.service';
import { NewIntHotelOrderPayment } from './new-int-hotel-order-payment.service';

/**
 * Has the same nationality as the search context in `data`, so the surcharge question stays away
 * unless a test changes it.
 */
const lin = { id: 'lin', surnameCn: '林', givenNameCn: '知远', nationality: 'CN' } as IntHotelGuest;
/**
 * One night at 300 for two rooms. With the fee of 20 from the fake `setup`, a business trip costs
 * (300 + 20) * 2 = 640, and a private one 300 * 2 = 600.
 */
const data = {
  detail: { hotelId: 'h' },
  ratePlan: { ratePlanId: 'r', prices: [{ stayDate: '2027-01-10', price: '300' }] },
  context: { isOnBusiness: true, nationality: 'CN' },
  roomData: { roomCount: 2 },
  roomId: 'type-7',
} as IntHotelPlaceOrderData;
const policy = { creditEnableMixed: true, customizeFieldConfig: { useCustomizeField: true } };
const user = { ...lin, mobile: '13800138000', email: 'lin@a.cn' };

/**
 * Builds a fresh store, service and set of mocks for each test, so toasts and sections of one test
 * do not show up in another.
 */
async function setup() {
  const overlays = new FakeOverlays();
  const showToast = vi.fn();
  const placeOrder = vi.fn((_request: IntHotelPlaceOrderRequest) => of('7'));
  const checkResult$ = new Subject<boolean>();
  // Plays the part of `PlaceOrderService`: waits for the first answer of the checks and calls
  // `send` if it is true. The result is announced after `send`, so `placeOrder` has already been
  // called by the time `order` resolves. Nobody subscribes to what `send` returns, as the tests
  // look just at the call and its request.
  const attempt = async (preOrderChecks$: Observable<boolean>, { send }: PlaceOrderOptions) => {
    const isClear = await firstValueFrom(preOrderChecks$);
    if (isClear) send({});
    checkResult$.next(isClear);
  };
  const customData = { cleanup: () => undefined, initCustomData: () => undefined };
  TestBed.configureTestingModule({
    providers: [
      IntHotelFillOrderStore,
      IntHotelSubmitService,
      provideOverlays(overlays),
      { provide: CustomizeFieldDataService, useValue: customData },
      { provide: IntHotelFillOrderService, useValue: { setup: () => of([policy, 20, user]), placeOrder } },
      { provide: NewIntHotelOrderPayment, useValue: {} },
      { provide: IntHotelSearchService, useValue: {} },
      { provide: OrderCentreService, useValue: {} },
      { provide: PlaceOrderService, useValue: { attempt } },
      { provide: RouterService, useValue: { getCurrentUrl: () => '/tabs/tmc/hotel/fill-order' } },
      { provide: StorageService, useValue: { getValue: async () => data } },
      { provide: ToastService, useValue: { showToast, dismiss: () => undefined } },
    ],
  });
  const store = TestBed.inject(IntHotelFillOrderStore);
  const submit = TestBed.inject(IntHotelSubmitService);
  // The store loads its data asynchronously. Before it is ready, `placeOrder` would show the
  // loading toast and return without calling `attempt`, and `order` would wait forever.
  await vi.waitFor(() => expect(store.state()).toBe('ready'));
  // `invalidSection$` comes from a plain `Subject` that replays nothing, so the subscription has
  // to exist before the first order.
  const shownSections: string[] = [];
  submit.invalidSection$.subscribe(section => shownSections.push(section));
  // Taps the order button with complete guests unless `blocks` overrides them, and returns the
  // texts of the toasts shown so far.
  const order = async (blocks: Partial<FormBlocks> = {}) => {
    // Subscribes before the tap, because `checkResult$` does not repeat a value for late
    // subscribers.
    const answer = firstValueFrom(checkResult$);
    // The second room has an empty slot before its guest. That still counts as taken, since one
    // guest per room is enough.
    submit.placeOrder({ guests: { rooms: () => [[lin], [undefined, lin]] }, ...blocks });
    await answer;
    return showToast.mock.calls.map(([text]) => text);
  };
  return { overlays, store, placeOrder, shownSections, order };
}

/**
 * With `isWanted` true and no `invoice`, the form counts the invoice as missing; with false it
 * ignores the absent data.
 */
const invoiceBlock = (isWanted: boolean, invoice?: OrderInvoice) =>
  ({ needInvoice: () => isWanted, invoiceInfo: () => invoice }) as unknown as FormBlocks['invoice'];
const emptyField = { form: { invalid: true } } as unknown as FormBlocks['customField'];
/**
 * The second room has no guest at all, which makes the guests section incomplete.
 */
const oneRoomEmpty = { rooms: () => [[lin], [undefined]] };

// Each row holds the test name, the form blocks, the expected toasts and the expected sections. If
// two sections are incomplete, one toast lists both texts, but only the first section is emitted
// for scrolling.
it.each<[string, Partial<FormBlocks>, string[], string[]]>([
  ['places the order if nothing is missing', {}, [], []],
  ['places the order without an invoice if the user needs none', { invoice: invoiceBlock(false) }, [], []],
  ['asks for the missing guest of a room', { guests: oneRoomEmpty }, ['请完善入住人信息\n'], ['guests']],
  [
    'asks for a missing detail of a guest',
    { guests: { rooms: () => [[lin]], isComplete: () => false } },
    ['请完善入住人信息\n'],
    ['guests'],
  ],
  [
    'asks for the custom field and the invoice in one message',
    { customField: emptyField, invoice: invoiceBlock(true) },
    ['请填写自定义信息\n请填写开票信息\n'],
    ['customField'],
  ],
])('a tap on the order button %s', async (_name, blocks, texts, sections) => {
  const { order, shownSections, placeOrder } = await setup();
  expect(await order(blocks)).toEqual(texts);
  expect(shownSections).toEqual(sections);
  // A row with an expected toast means that the checks failed, so no order may be sent.
  expect(placeOrder).toHaveBeenCalledTimes(texts.length ? 0 : 1);
});

it('reports an invalid contact first and alone', async () => {
  const { store, order, shownSections } = await setup();
  // An empty email makes the contact form invalid. The guests are incomplete too, yet the check
  // returns at the contact and never gets to them.
  store.contactForm.patchValue({ email: '' });
  expect(await order({ guests: oneRoomEmpty })).toEqual(['请完善联系人']);
  expect(shownSections).toEqual(['contact']);
});

it.each([
  [true, { total: 640, isPersonalPay: false, hasField: true }, 'OnBusiness'],
  [false, { total: 600, isPersonalPay: true, hasField: false }, 'OnPrivate'],
])(
  'only a business trip has a service fee and the custom field, and is paid by the organisation (business: %s)',
  async (isOnBusiness, terms, travelType) => {
    const { store, order, placeOrder } = await setup();
    // Overrides the business trip from `data` after loading; the totals and the custom field must
    // follow the new value.
    store.isOnBusiness.set(isOnBusiness);
    expect({
      total: store.totalFee(),
      isPersonalPay: store.isPersonalPay(),
      hasField: !!store.customField(),
    }).toEqual(terms);
    await order();
    expect(placeOrder.mock.lastCall![0].travelType).toBe(travelType);
  },
);

it('guests of another nationality are booked if the user accepts a possible surcharge', async () => {
  const { overlays, order, placeOrder } = await setup();
  // Not awaited here: the order stays pending until the alert is answered, and awaiting it now
  // would block the test.
  const ordered = order({ guests: { rooms: () => [[{ ...lin, nationality: 'US' }]] } });
  await vi.waitFor(() => expect(overlays.top('alert')).toBeDefined());
  // While the question is open, the order must not have been sent.
  expect(placeOrder).not.toHaveBeenCalled();
  await overlays.top('alert')!.tap('继续支付');
  await ordered;
  expect(placeOrder).toHaveBeenCalledOnce();
});
