import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';
import { OutcomeLeaveService } from './outcome-leave.service';

const home = '/tabs/tmc';

it.each([
  ['/tabs/tmc/fill-order/pay', '/tabs/tmc/fill-order/pay', home],
  ['/tabs/tmc/fill-order/pay', '/tabs/orders', true],
  // "Back" would open the previous page, which is usually the pay form. So the service redirects "back" to
  // the home page. In these two rows the previous page is the home page itself, so no redirect is needed
  // (`true`).
  ['/tabs/tmc', '/tabs/tmc', true],
  ['/tabs/tmc?from=pay', '/tabs/tmc?from=pay', true],
])('a result page opened from %s: navigating to %s gives %s', (openedFrom, target, expected) => {
  let navigation: object = { previousNavigation: { finalUrl: openedFrom } };
  const router = { currentNavigation: () => navigation, parseUrl: (url: string) => url };
  TestBed.configureTestingModule({
    providers: [
      OutcomeLeaveService,
      { provide: Router, useValue: router },
      { provide: SwipeGestureService, useValue: { setSwipeGestureEnabled: () => undefined } },
    ],
  });
  const pageLeave = TestBed.inject(OutcomeLeaveService);
  navigation = { extractedUrl: target };
  expect(pageLeave.leaveConfirm(home)).toBe(expected);
  pageLeave.allowLeave();
  expect(pageLeave.leaveConfirm(home)).toBe(true);
});
