/*
 * Tests the component that lays WeChat's element over a button. `setUp` renders it with stubbed
 * message types and a stored WeChat id, and records its outputs in order. The tests switch
 * `isDrawn` on to let the element appear, then imitate WeChat's answer or a plain tap.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, of, throwError } from 'rxjs';
import { wechatOpenidCacheKey } from '@app/core/constants/storage-keys';
import { StorageService } from '@app/core/session/storage.service';
import { WechatConfigService } from '@app/core/wechat/wechat-config.service';
import { CustomWxOpenSubscribeComponent } from './custom-wx-open-subscribe.component';
import { FlightWechatNotificationHttpService } from './flight-wechat-notification-http.service';

const listed = ['FlightTicketSuccess', 'FlightDelay'].map(name => ({ name, templateId: `id-${name}` }));

async function setUp(scenes = of(listed), isInWechat = true, openId = 'openid-1') {
  const isDrawn = new BehaviorSubject(false);
  TestBed.configureTestingModule({
    providers: [
      { provide: WechatConfigService, useValue: { isInWechat, drawsElements: () => isDrawn } },
      {
        provide: FlightWechatNotificationHttpService,
        useValue: { getNotificationScenesForBooking: () => scenes },
      },
    ],
  });
  // The id has to be stored before the first render, after which the component reads it.
  await TestBed.inject(StorageService).saveValue(wechatOpenidCacheKey, openId);
  const fixture = TestBed.createComponent(CustomWxOpenSubscribeComponent);
  fixture.componentRef.setInput('scenesName', ['FlightDelay', 'Unknown', 'FlightTicketSuccess']);
  const emitted: unknown[] = [];
  const { success, error, complete } = fixture.componentInstance;
  success.subscribe(names => emitted.push({ accepted: names }));
  error.subscribe(names => emitted.push({ rejected: names }));
  complete.subscribe(() => emitted.push('complete'));
  fixture.detectChanges();
  // Lets the pending promises settle, so that the message types have arrived before a test looks
  // for the element.
  await new Promise(done => setTimeout(done));
  const host: HTMLElement = fixture.nativeElement;
  const tag = () => host.querySelector<HTMLElement>('wx-open-subscribe');
  const answer = (subscribeDetails: string) =>
    tag()!.dispatchEvent(new CustomEvent('success', { detail: { subscribeDetails } }));
  return { isDrawn, emitted, host, tag, answer };
}
/**
 * Builds the answer as JSON within JSON, such as {"id-FlightDelay":"{\"status\":\"reject\"}"},
 * because the component parses each template's value a second time.
 */
const details = (answers: Record<string, string>) =>
  JSON.stringify(
    Object.fromEntries(
      Object.entries(answers).map(([name, status]) => [`id-${name}`, JSON.stringify({ status })]),
    ),
  );

// 'no record' isn't JSON, so parsing throws and `error` emits an empty list. `complete` still
// follows, as in the other cases.
it.each([
  [
    details({ FlightTicketSuccess: 'accept', FlightDelay: 'reject' }),
    [{ accepted: ['FlightTicketSuccess'] }, { rejected: ['FlightDelay'] }, 'complete'],
  ],
  [details({ FlightDelay: 'reject' }), [{ rejected: ['FlightDelay'] }, 'complete']],
  ['no record', [{ rejected: [] }, 'complete']],
])(
  'emits which messages the user accepts, then `complete`, so that the payment starts: %s',
  async (text, expected) => {
    const { isDrawn, emitted, tag, answer } = await setUp();
    expect(tag()).toBeNull();
    isDrawn.next(true);
    // The ids follow the order of `scenesName`, not that of the loaded list, and 'Unknown' is
    // dropped because no loaded type has that name.
    expect(tag()!.getAttribute('template')).toBe('id-FlightDelay,id-FlightTicketSuccess');
    answer(text);
    expect(emitted).toEqual(expected);
    expect(tag()).toBeNull();
  },
);

it.each([
  ['if its message types fail to load', () => setUp(throwError(() => new Error('offline')))],
  ['in other browsers', () => setUp(undefined, false)],
  ["if the user's WeChat id is unknown", () => setUp(undefined, true, '')],
])('the WeChat subscription does not cover the pay button %s', async (_, start) => {
  const { isDrawn, tag } = await start();
  // Drawing is allowed here, so only the condition under test can keep the element away.
  isDrawn.next(true);
  expect(tag()).toBeNull();
});

it('a tap reaches the button, and only once, if WeChat does not draw its element', async () => {
  const { isDrawn, emitted, host, tag } = await setUp();
  isDrawn.next(true);
  const pressed = vi.fn();
  host.parentElement!.addEventListener('click', pressed);
  tag()!.click();
  // The tap bubbles from the element to the host, which stops it there because the host isn't its
  // target.
  expect(pressed).not.toHaveBeenCalled();
  // Without WeChat's element, the tap hits the layer around it.
  host.click();
  expect(pressed).toHaveBeenCalledOnce();
  // The cover is gone, so later taps hit the button directly. Nothing was emitted, not even
  // `complete`, so the click alone acts on the button.
  expect([tag(), host.className, emitted]).toEqual([null, '', []]);
});
