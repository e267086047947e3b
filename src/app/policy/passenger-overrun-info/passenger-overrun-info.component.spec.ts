/*
 * Renders the component with policy checks that lack a passenger name. The violations and the
 * button for choosing a reason must still appear, while the "乘机人" label must not.
 */
import { TestBed } from '@angular/core/testing';
import type { FlightTravellerPolicyCheck } from '../records';
import { PassengerOverrunInfoComponent } from './passenger-overrun-info.component';

const preDaysInfo = { preDaysOverrun: true, preDaysWarningMsg: '未提前预订' };
const routeOverruns = [{ overrun: true, segmentOverruns: [{ preDaysInfo }] }];

// `namesOf` drops empty and absent names alike, so both cases end in an empty string.
it.each<[string, Partial<FlightTravellerPolicyCheck>]>([
  ['an empty passenger name', { passenger: { travellerName: '' } }],
  ['no passenger', {}],
])('asks for reasons also when the policy check returns %s', (_name, answer) => {
  const fixture = TestBed.createComponent(PassengerOverrunInfoComponent);
  // Only the required input is set. `needsReasons` keeps its default of true, and no cheaper
  // flight is offered.
  fixture.componentRef.setInput('overrunInfo', [{ overrun: true, routeOverruns, ...answer }]);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  expect(page.querySelector('button')?.textContent).toContain('选择超标原因');
  expect(page.textContent).toContain('未提前预订');
  expect(page.textContent).not.toContain('乘机人');
});
