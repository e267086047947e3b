/*
 * Tests the parts that run at the start of the app: the Android back button, the tab bar, the font
 * size, the room for the keyboard, and the check that `CoreModule` loads once. Navigation,
 * overlays and app exit are fakes that record what they are asked to do. Most tests control time
 * with fake timers and set the sizes of window and screen themselves, so that the limits in the
 * code can be checked to the millisecond and pixel.
 */
import { createEnvironmentInjector, EnvironmentInjector, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationEnd } from '@angular/router';
import { NEVER, Subject } from 'rxjs';
import { FakeNavigation, provideNavigation } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { AppExit } from '../device/app-exit';
import type { DeviceKeyboard } from '../device/keyboard';
import { RouterService } from '../navigation/router.service';
import { AppSetUpService } from './app-set-up.service';
import { CoreModule } from './core.module';
import { liftFocusedField, makeRoomForKeyboard } from './keyboard-room';
import { TabService } from './tab.service';

let navigation: FakeNavigation;
let overlays: FakeOverlays;
const exitApp = vi.fn(async () => undefined);
const back = vi.fn(async () => undefined);
beforeEach(() => {
  // All tests share `exitApp` and `back`. This forgets their calls but keeps their
  // implementations.
  vi.clearAllMocks();
  navigation = new FakeNavigation();
  overlays = new FakeOverlays();
  TestBed.configureTestingModule({
    providers: [
      provideNavigation(navigation),
      provideOverlays(overlays),
      { provide: AppExit, useValue: { exitApp } },
      { provide: RouterService, useValue: { back } },
    ],
  });
});
afterEach(() => {
  vi.useRealTimers();
  document.body.replaceChildren();
});

// Each row has the address, the times of the presses since the start, and the expected counts. A
// second press after 1500 ms closes the app, but after 2500 ms it only shows the hint again, so
// the limit lies between them. After an hour, the count starts anew: one more hint, then the press
// 500 ms later closes. On an inner page, each press goes back.
it.each([
  ['#/tabs/tmc', [0, 1500], { closed: 1, hints: 1, back: 0 }],
  ['#/tabs/tmc', [0, 2500], { closed: 0, hints: 2, back: 0 }],
  ['#/tabs/tmc', [0, 3_600_000, 3_600_500], { closed: 1, hints: 2, back: 0 }],
  ['#/tabs/tmc/flight', [0, 300], { closed: 0, hints: 0, back: 2 }],
])('the Android back button at %s, pressed at %s ms: %j', async (hash, presses, expected) => {
  vi.useFakeTimers();
  history.replaceState(null, '', hash);
  const setUp = TestBed.inject(AppSetUpService);
  let now = 0;
  for (const press of presses) {
    // The times count from the start, so only the difference passes: 0, 3,600,000 and 500 ms in
    // the third row.
    await vi.advanceTimersByTimeAsync(press - now);
    now = press;
    // Not awaited, because a promise that depends on a fake timer can't settle until the clock is
    // advanced.
    void setUp.pressBack();
  }
  // Lets the promises of the last press settle before the calls are counted.
  await vi.advanceTimersByTimeAsync(0);
  const hints = overlays.created.filter(({ options }) => options['message'] === '再按一次退出').length;
  const [closed, backs] = [exitApp, back].map(({ mock }) => mock.calls.length);
  expect({ closed, hints, back: backs }).toEqual(expected);
});

it('the tab bar hides on inner pages and returns on the first page of a tab', async () => {
  vi.useFakeTimers();
  const bar = document.createElement('div');
  bar.id = 'myTabBar';
  document.body.append(bar);
  TestBed.inject(TabService);
  // `TabService` listens to the router only after `platform.ready()` has resolved, so this must
  // come before the first navigation.
  await vi.advanceTimersByTimeAsync(0);
  const open = (url: string) => navigation.events.next(new NavigationEnd(1, url, url));
  // The path has three segments, and the bar shows only for fewer than three. It hides at once,
  // without a timer.
  open('/tabs/tmc/flight?from=home');
  expect(bar.style.display).toBe('none');
  open('/tabs/tmc');
  // No `ionViewDidEnter` comes here, so the bar waits for the first tick of the timer in
  // `slidAway`, at 500 ms.
  await vi.advanceTimersByTimeAsync(500);
  expect(bar.style.display).toBe('flex');
});

it('the font size follows the width of the screen', async () => {
  const width = vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(375);
  vi.stubGlobal('onorientationchange', null);
  await TestBed.inject(AppSetUpService).setup();
  // The first width differs from the one during `setup`, so 16px can come only from the resize
  // event. Both sizes are the width divided by 37.5.
  const sizes = [600, 375].map(value => {
    width.mockReturnValue(value);
    window.dispatchEvent(new Event('resize'));
    return document.documentElement.style.fontSize;
  });
  expect(sizes).toEqual(['16px', '10px']);
});

it('page footers hide while the keyboard is open', () => {
  document.body.innerHTML = '<div class="ion-page"><ion-footer></ion-footer></div>';
  const footer = document.querySelector('ion-footer')!;
  const [willShow$, didHide$] = [new Subject<{ keyboardHeight: number }>(), new Subject<void>()];
  // With `true` for Android, `showDoneKey` isn't called, which this fake keyboard doesn't have.
  makeRoomForKeyboard({ willShow$, didShow$: NEVER, didHide$ } as unknown as DeviceKeyboard, true);
  willShow$.next({ keyboardHeight: 312 });
  expect(footer.style.display).toBe('none');
  didHide$.next();
  expect(footer.style.display).toBe('');
});

// Each step is an event, the height of the window, and how many milliseconds pass until the next step.
it.each([
  [true, 'closes without an event', 'didShow 512 9000, resize 812 600'],
  [
    true,
    'closes while the user is in another app',
    'didShow 512 9000, leave 512 100, resize 812 9000, return 812 600',
  ],
  [false, 'closes with its events', 'didShow 512 9000, resize 812 100, didHide 812 9000'],
  [false, 'opens again at once', 'didShow 512 9000, resize 812 400, willShow 512 300, didShow 512 9000'],
  [
    false,
    'opens again before the window of a slow phone gets lower',
    'didShow 512 9000, resize 812 400, willShow 812 300, didShow 812 900, resize 512 9000',
  ],
  [
    false,
    'opens again before the window of a slow phone gets higher',
    'didShow 512 9000, didHide 512 100, willShow 512 50, resize 812 250, didShow 812 900, resize 512 9000',
  ],
  [
    false,
    'opens again at the return',
    'didShow 512 9000, leave 512 100, resize 812 9000, return 812 400, resize 512 9000',
  ],
  [false, 'hides its row of suggestions', 'didShow 512 9000, resize 560 9000'],
  [false, 'covers the page', 'didShow 812 9000, resize 770 9000, resize 812 9000'],
  [false, 'was never open', 'resize 400 9000, resize 812 9000'],
])('the app sends the events of a closed keyboard itself: %s, if the keyboard %s', (areSent, _, steps) => {
  vi.useFakeTimers();
  // With a keyboard of 300, the window counts as shrunk below 812 - 300 / 2 = 662. So 512 and 560
  // mean an open keyboard, while 770 and 812 don't. The events are sent once the window has been
  // high for 500 ms without another change: a step of 600 ms is long enough, one of 400 ms isn't.
  vi.spyOn(screen, 'height', 'get').mockReturnValue(812);
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false);
  // The spy still passes the events on, so the `resize` events of the steps reach the code under
  // test and are recorded too.
  const sent = vi.spyOn(window, 'dispatchEvent');
  const keyboard = { keyboardHeight: 300 };
  const [willShow$, didShow$, didHide$] = [1, 2, 3].map(() => new Subject<typeof keyboard>());
  makeRoomForKeyboard({ willShow$, didShow$, didHide$ } as unknown as DeviceKeyboard, true);
  const turn = (hidden: boolean) => {
    // Must change before the event, as the code reads `document.hidden` to tell leaving from
    // returning.
    isHidden.mockReturnValue(hidden);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  const events: Record<string, () => void> = {
    willShow: () => willShow$.next(keyboard),
    didShow: () => didShow$.next(keyboard),
    didHide: () => didHide$.next(keyboard),
    resize: () => window.dispatchEvent(new Event('resize')),
    leave: () => turn(true),
    return: () => turn(false),
  };
  for (const [event, windowHeight, milliseconds] of steps.split(', ').map(step => step.split(' '))) {
    // The height is set before the event, because the listeners read `window.innerHeight` as soon
    // as they are called.
    vi.stubGlobal('innerHeight', Number(windowHeight));
    events[event]();
    vi.advanceTimersByTime(Number(milliseconds));
  }
  // Ends the streams of this row, so that their listeners and timers can't act in the next one.
  didHide$.next(keyboard);
  const names = sent.mock.calls.map(([{ type }]) => type).filter(type => type !== 'resize');
  expect(names).toEqual(areSent ? ['keyboardWillHide', 'keyboardDidHide'] : []);
});

// The visible part ends at the lower of the window height and 812 - 312 = 500. A field with its
// bottom at 700 is therefore covered by 200 in both windows, and the keyboard isn't subtracted
// twice. At 400, the result is -100, so nothing scrolls.
it.each([
  ['behind the keyboard scrolls above it', 700, 812, [[0, 200, 0]]],
  ['scrolls no further if the window has already shrunk for the keyboard', 700, 500, [[0, 200, 0]]],
  ['above the keyboard does not scroll', 400, 812, []],
])('a focused field %s', (_, bottom, innerHeight, scrolls) => {
  document.body.innerHTML = '<ion-content><input /></ion-content>';
  const scrollByPoint = vi.fn();
  Object.assign(document.querySelector('ion-content')!, { scrollByPoint });
  const input = document.querySelector('input')!;
  input.getClientRects = () => [{ bottom }] as unknown as DOMRectList;
  // `liftFocusedField` takes the field from `document.activeElement`.
  input.focus();
  vi.spyOn(screen, 'height', 'get').mockReturnValue(812);
  vi.stubGlobal('innerHeight', innerHeight);
  liftFocusedField(312);
  expect(scrollByPoint.mock.calls).toEqual(scrolls);
});

it('CoreModule can be loaded only once', () => {
  // Creating the injector also creates the module, which runs the check in its constructor. The
  // first injector has no `CoreModule` above it; the second has the first as its parent and
  // throws.
  const load = (parent: EnvironmentInjector) =>
    createEnvironmentInjector([importProvidersFrom(CoreModule)], parent);
  const first = load(TestBed.inject(EnvironmentInjector));
  expect(() => load(first)).toThrow(
    'CoreModule has already been loaded. Import Core modules in the AppModule only.',
  );
});
