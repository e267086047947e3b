/*
 * Sets different combinations of inputs, taps the button and compares the complete list of calls.
 * This checks both the target and the precedence of the inputs.
 */
import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { CustomBackButtonComponent } from './custom-back-button.component';

it.each([
  [{}, ['back', false]],
  [{ backMode: 'force' }, ['back', true]],
  [{ backUrl: '/auth/login' }, ['navigateBack', '/auth/login']],
  [{ backUrl: '/auth/login', backToPage: 'orders' }, ['backToPath', 'orders']],
  [{ backUrl: '/auth/login', backToPage: 'orders', defaultBack: false }, ['backClick']],
])('with %o a tap calls only %j', async (inputs, expected) => {
  const calls: unknown[][] = [];
  const record = (name: string) => (argument: unknown) => calls.push([name, argument]);
  // The fake router and the output write to the same list, so a tap that did two things would fail
  // the test. The last row sets all targets and still expects `backClick` alone.
  const router = Object.fromEntries(['back', 'navigateBack', 'backToPath'].map(name => [name, record(name)]));
  TestBed.configureTestingModule({ providers: [{ provide: RouterService, useValue: router }] });
  const fixture = TestBed.createComponent(CustomBackButtonComponent);
  fixture.componentInstance.backClick.subscribe(() => calls.push(['backClick']));
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  fixture.nativeElement.querySelector('ion-button').click();
  expect(calls).toEqual([expected]);
});
