/*
 * Drives the real HotelSubmitService and HotelFillOrderStore through a tap on the order button,
 * with stubs for the services around them. `setup()` starts from a complete form and a confirmed
 * price, and a test then changes what it is about. `done()` passes the guest blocks to the
 * service, waits for the outcome of the checks and returns the toast texts. The stubbed `attempt`
 * links the two: it subscribes to the checks and, if they end in true, calls `send`, which builds
 * the request and hands it to the `placeOrder` mock.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, firstValueFrom, of } from 'rxjs';
import type { ApprovalConstraints } from '@app/approval/link-login-prepare.service';
import { type PlaceOrderOptions, PlaceOrderService } from '@app/booking/place-order.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { InvoiceService } from '@app/invoice/invoice.service';
import type { OrderInvoice } from '@app/invoice/records';
import type { HotelPolicyImplementMixed } from '@app/policy/policy-implement';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import type { HotelEmployeeGuest, HotelPlaceOrderRequest } from '../../order-records';
import type { HotelSearchContext } from '../../records';
import { HotelSearchService } from '../../search/hotel-search.service';
import { HotelEmployeeMultipleService } from '../guests/hotel-employee-multiple.service';
import { HotelPlaceOrderUtils } from '../hotel-place-order-utils';
import { HotelFillOrderStore } from './hotel-fill-order-store.service';
import { type HotelFillOrderReadyEvent, HotelFillOrderService } from './hotel-fill-order.service';
import { HotelSubmitService } from './hotel-submit.service';
import { NewHotelOrderPayment } from './new-hotel-order-payment.service';
import { HotelPriceCheckService } from './hotel-price-check.service';

const lin: HotelEmployeeGuest = { id: 'lin', surnameCn: '林', givenNameCn: '知远' };
const user = { ...lin, mobile: '13800138000', email: 'lin@a.cn' } as unknown as LoginUser;
/**
 * With a minimum of two rooms and one day price of 300, the last test expects 2 × 300 = 600 on a
 * private trip. On business it expects 640, as the service fee of 20 is added twice.
 */
const context = {
  isOnBusiness: true,
  room: {},
  ratePlan: { roomCountMin: 2, dayPrices: [{ date: '2027-01-10', salesAmount: 300 }] },
} as HotelSearchContext;
/**
 * On a private trip the last test expects neither credit nor the custom field, although this
 * policy grants both.
 */
const corpPolicy: Partial<HotelPolicyImplementMixed> = {
  creditEnableMixed: true,
  customizeFieldConfig: {
    useCustomizeField: true,
    customizeFieldRequired: true,
    customizeFieldName: '成本号',
  },
};

function setup() {
  const ready = new Subject<HotelFillOrderReadyEvent>();
  const price = {
    pricingResultId: signal<string | undefined>('price'),
    isChecking: signal(false),
    unavailableMessage: signal(undefined),
    check: vi.fn(),
  };
  const updateTravelType = vi.fn();
  const showToast = vi.fn();
  const placeOrder = vi.fn((_request: HotelPlaceOrderRequest) => of('7'));
  let answer: Promise<boolean>;
  const attempt = async (preOrderChecks$: Observable<boolean>, { send }: PlaceOrderOptions) => {
    answer = firstValueFrom(preOrderChecks$);
    // `send` runs before `done()` below goes on: both await the same promise, and this await was
    // registered first. So `placeOrder` has had its call by the time a test looks.
    if (await answer) send({});
  };
  const approvalConstraints = signal<ApprovalConstraints | undefined>({
    fixesTravellers: false,
    fixesTravelType: false,
  });
  const bookingForm: Partial<HotelFillOrderService> = {
    user: signal(user),
    corpHotelPolicy: signal(corpPolicy),
    serviceFee: signal(20),
    trusteeFeeInfo: signal(undefined),
    approvalConstraints,
    getReady: () => ready,
    // A Subject doesn't replay, so this event reaches just those who have subscribed to
    // `getReady()` before.
    setup: () => ready.next({ result: true, msg: '' }),
  };
  TestBed.configureTestingModule({
    providers: [
      HotelFillOrderStore,
      HotelSubmitService,
      { provide: RouterService, useValue: {} },
      { provide: HotelFillOrderService, useValue: bookingForm },
      { provide: HotelPriceCheckService, useValue: price },
      { provide: HotelSearchService, useValue: { searchContext: context, updateTravelType } },
      { provide: HotelEmployeeMultipleService, useValue: {} },
      { provide: AuthService, useValue: { checkTypes: () => of(true) } },
      { provide: InvoiceService, useValue: { watchChange: () => new Subject() } },
      { provide: HotelOrderHttpService, useValue: { placeOrder } },
      { provide: NewHotelOrderPayment, useValue: {} },
      { provide: PlaceOrderService, useValue: { attempt } },
      { provide: ToastService, useValue: { showToast } },
      { provide: LoadingService, useValue: { cover: (_text: string, answer$: unknown) => answer$ } },
    ],
  });
  const store = TestBed.inject(HotelFillOrderStore);
  // The policy above makes this field required, so without a text the form wouldn't count as
  // complete.
  store.customForm.setValue({ customizeData: 'A-7' });
  const submit = TestBed.inject(HotelSubmitService);
  const shownSections: string[] = [];
  // Subscribed before the tap, as the service's Subject doesn't keep sections for latecomers.
  submit.invalidSection$.subscribe(section => shownSections.push(section));
  const blocks = (
    guests: (HotelEmployeeGuest | undefined)[] = [lin],
    violation?: string,
    isChecked = true,
  ) => ({
    list: {
      customerList: signal(guests),
      // Applies the real completeness rule to the given guests, so the rows with a missing guest
      // or project test that rule too.
      checkCustomers: () => HotelPlaceOrderUtils.checkRoomComplete(guests),
    },
    overrun: {
      checkOverrunValid: () => violation,
      // Unlike `customerList`, this list carries the reason 满房, which shows in a request which of
      // the two the guests came from.
      getCustomers: (): HotelEmployeeGuest[] => [{ ...lin, overPriceReasonText: '满房' }],
      isChecked: signal(isChecked),
      isChecking: signal(false),
      checkAgain: vi.fn(),
    },
  });
  const done = async (shown: ReturnType<typeof blocks>) => {
    submit.done(shown);
    await answer;
    return showToast.mock.calls.map(([text]) => text);
  };
  return { store, price, approvalConstraints, updateTravelType, placeOrder, shownSections, blocks, done };
}
type Test = ReturnType<typeof setup>;

it.each<[string, (test: Test) => ReturnType<Test['blocks']>, string[], string[]]>([
  ['places the order if nothing is missing', ({ blocks }) => blocks(), [], []],
  ['asks for a missing guest', ({ blocks }) => blocks([lin, undefined]), ['请完善入住人信息'], ['guests']],
  [
    'asks for the missing project of a guest',
    ({ blocks }) => blocks([{ ...lin, invalidMsg: '项目' }]),
    ['请完善入住人信息'],
    ['guests'],
  ],
  [
    'asks for the missing reason for a policy violation',
    ({ blocks }) => blocks([lin], '请选择超标原因'),
    ['请选择超标原因'],
    ['overrun'],
  ],
  [
    'shows that the policy forbids the order',
    ({ blocks }) => blocks([lin], '超标禁止下单'),
    ['超标禁止下单'],
    ['overrun'],
  ],
  [
    'asks for the custom field and the contact in one message',
    ({ blocks, store }) => {
      // Replaces the valid 'A-7' with a blank, which must count as missing.
      store.customForm.setValue({ customizeData: ' ' });
      // Two sections are now wrong, yet one is emitted: the toast joins both texts with '；', while
      // `firstOf()` picks the section to scroll to.
      store.contactForm.patchValue({ mobile: '1' });
      return blocks();
    },
    ['请填写成本号；请完善联系人信息 '],
    ['customField'],
  ],
])('a tap on the order button %s', async (_name, prepare, texts, sections) => {
  const test = setup();
  const shown = prepare(test);
  // `isComplete()` is passed to the checks twice. A single text here shows that the second run
  // doesn't follow a failed first one, as that would repeat the toast.
  expect(await test.done(shown)).toEqual(texts);
  expect(test.shownSections).toEqual(sections);
  expect(test.placeOrder).toHaveBeenCalledTimes(texts.length ? 0 : 1);
});

it.each<[string, { hasPrice?: boolean; violation?: string }, string[], string[]]>([
  ['is placed if the room is above the standard and the user has given a reason before', {}, [], []],
  [
    'is not placed if the policy check requires a reason',
    { violation: '请选择超标原因' },
    ['请选择超标原因'],
    ['overrun'],
  ],
  // No message is expected here, because the price check itself shows its error.
  ['is not placed if the price check fails', { hasPrice: false }, [], []],
])(
  'an order that was sent before the checks ended %s',
  async (_name, { hasPrice = true, violation }, texts, sections) => {
    const { price, blocks, done, placeOrder, shownSections } = setup();
    const shown = blocks([lin], undefined, false);
    price.pricingResultId.set(undefined);
    // The stub has to report that it is loading, as the real check does. Otherwise the wait would
    // find neither a price nor a running check, which looks the same as a failure.
    price.check.mockImplementation(() => price.isChecking.set(true));
    shown.overrun.isChecking.set(true);
    // Not awaited yet: the promise stays open until the signals below change.
    const toasts = done(shown);
    // Runs the pending effects, so that code which watches the signals through effects learns of
    // the changes made so far.
    TestBed.tick();
    shown.overrun.isChecked.set(true);
    shown.overrun.isChecking.set(false);
    // The service holds this same `overrun` object and looks the method up when it validates. So
    // the second validation gets the new answer, although the first has seen no violation.
    shown.overrun.checkOverrunValid = () => violation;
    const policyInvalidInfo = { tips: '', hotelOverrunOption: 'WarningOnly' } as const;
    shown.overrun.getCustomers = () => [{ ...lin, overPriceReasonText: '满房', policyInvalidInfo }];
    TestBed.tick();
    expect(price.check).toHaveBeenCalledOnce();
    // The policy check has ended, but there is no price id yet, so `isKnown()` is still false and
    // the order has to wait.
    expect(placeOrder).not.toHaveBeenCalled();
    // In the row without a price, loading ends with no id: nothing is running and the price is
    // still unknown, so the wait must end without an order.
    if (hasPrice) price.pricingResultId.set('price');
    price.isChecking.set(false);
    TestBed.tick();
    expect(await toasts).toEqual(texts);
    expect(shownSections).toEqual(sections);
    expect(placeOrder).toHaveBeenCalledTimes(hasPrice && !violation ? 1 : 0);
  },
);

// While the constraints are undefined, the choice stays hidden, just as when both are fixed.
it.each([
  [undefined, false],
  [{ fixesTravellers: true, fixesTravelType: true }, false],
  [{ fixesTravellers: false, fixesTravelType: false }, true],
])('with the travel approval %o the user can change the travel type: %s', (known, canChange) => {
  const { store, approvalConstraints } = setup();
  approvalConstraints.set(known);
  expect(store.showTravelType()).toBe(canChange);
});

it.each([
  [true, { total: 640, isOnCredit: true, field: '成本号' }, 'A-7'],
  [false, { total: 600, isOnCredit: false, field: undefined }, undefined],
])(
  'after a change of the travel type (business: %s), rooms, price, payment and order fit it, and the invoice stays',
  async (isOnBusiness, terms, customizeData) => {
    const { store, price, updateTravelType, placeOrder, blocks, done } = setup();
    // Differs from the minimum of 2, so the check for 2 rooms below proves that the switch resets
    // the count.
    store.setRoomCount(4);
    const invoice = { title: '林知远', type: 'Personal' } as OrderInvoice;
    store.invoice.set(invoice);
    store.switchTravelType(isOnBusiness);
    expect(updateTravelType).toHaveBeenCalledWith(isOnBusiness);
    expect(price.check).toHaveBeenLastCalledWith(context, 2);
    expect({
      total: store.totalFee(),
      isOnCredit: store.isOnCredit(),
      field: store.customField()?.customizeFieldName,
    }).toEqual(terms);
    // On a business trip, the order request contains the text for the organisation's own field
    // (`customizeData`) and the guest's reason for a high price (满房). On a private trip it must contain
    // neither, so both are undefined.
    await done(blocks());
    const [request] = placeOrder.mock.lastCall!;
    expect(request.customizeData).toBe(customizeData);
    expect(request).toMatchObject({ needInvoice: true, invoice });
    const [guest] = request.travelers as HotelEmployeeGuest[];
    // `blocks()` contains an overrun section in both rows, so the result depends on the list that
    // `request()` picks: `getCustomers()` with the reason on business, the plain `customerList`
    // otherwise.
    expect(guest.overPriceReasonText).toBe(isOnBusiness ? '满房' : undefined);
  },
);
