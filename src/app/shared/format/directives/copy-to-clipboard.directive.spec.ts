/*
 * Drives the long press with touch events and fake timers, and checks which of the mocked services
 * it reaches. The host page has one element for each mode: the first opens the popover, the second
 * copies at once. No real clipboard, toast or popover is involved.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PopoverController } from '@app/core/feedback/overlay-controllers';
import { DeviceClipboard } from '@app/core/device/clipboard';
import { ToastService } from '@app/core/feedback/toast.service';
import { CopyToClipboardDirective } from './copy-to-clipboard.directive';

@Component({
  imports: [CopyToClipboardDirective],
  template: `
    <p copyToClipboard="复制地址">北京市<b>东城区</b></p>
    <p copyToClipboard autoCopy>上海</p>
  `,
})
class HostComponent {}

/**
 * Copying succeeds unless a test overrides the result for a single call.
 */
const clipboard = { copy: vi.fn(async () => true) };
const toasts = { show: vi.fn() };
const popovers = { create: vi.fn(async () => ({ present: vi.fn() })) };

function createPage() {
  TestBed.configureTestingModule({
    providers: [
      { provide: DeviceClipboard, useValue: clipboard },
      { provide: ToastService, useValue: toasts },
      { provide: PopoverController, useValue: popovers },
    ],
  });
  const fixture = TestBed.createComponent(HostComponent);
  fixture.detectChanges();
  return [...fixture.nativeElement.querySelectorAll('p')] as HTMLElement[];
}

beforeEach(() => {
  // The mocks are shared by all tests, so their recorded calls must go before each one. Their
  // implementations stay.
  vi.clearAllMocks();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

it('offers to copy the whole text after half a second under a finger', async () => {
  const [address] = createPage();
  address.dispatchEvent(new Event('touchstart'));
  // 400 ms is still short of the 500 ms hold time; the next 100 ms reach it exactly.
  await vi.advanceTimersByTimeAsync(400);
  expect(popovers.create).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(100);
  const componentProps = expect.objectContaining({ message: '复制地址', copyText: '北京市东城区' });
  expect(popovers.create).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ componentProps }));
  expect(clipboard.copy).not.toHaveBeenCalled();

  // It must be cancelable, because `lift` leaves other events alone and `defaultPrevented` would
  // stay false.
  const lift = new Event('touchend', { cancelable: true });
  address.dispatchEvent(lift);
  expect(lift.defaultPrevented).toBe(true); // otherwise a click would close the popover
});

it.each(['touchmove', 'touchend', 'touchcancel'])(
  'does not copy if %s comes within half a second, also with a second finger',
  async end => {
    const [, city] = createPage();
    // The second `touchstart` replaces the timer of the first. If it didn't, the first timer would
    // survive the end event and still copy.
    ['touchstart', 'touchstart', end].forEach(type => city.dispatchEvent(new Event(type)));
    await vi.advanceTimersByTimeAsync(1000);
    expect(clipboard.copy).not.toHaveBeenCalled();
  },
);

it.each([
  [true, '已复制'],
  [false, '复制失败'],
])('shows whether the text was copied: %s', async (copied, message) => {
  // Keeps the log line that `copy` writes out of the test output.
  vi.spyOn(console, 'log').mockReturnValueOnce();
  clipboard.copy.mockResolvedValueOnce(copied);
  const [, city] = createPage();
  city.dispatchEvent(new Event('touchstart'));
  await vi.advanceTimersByTimeAsync(500);
  expect(clipboard.copy).toHaveBeenCalledExactlyOnceWith('上海');
  expect(toasts.show).toHaveBeenCalledExactlyOnceWith({ message });
});
