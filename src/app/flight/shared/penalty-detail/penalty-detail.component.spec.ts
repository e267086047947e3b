/*
 * Renders the window with one route and compares the texts of its h3 elements, once for each tab.
 * The tab's own heading has to come before the heading of the route.
 */
import { TestBed } from '@angular/core/testing';
import { PenaltyDetailComponent } from './penalty-detail.component';

it.each([
  [0, '退改签规则'],
  [1, '行李规定 【行李尺寸限制请咨询航司】'],
])('tab %i has the heading "%s" above the first route', async (selectIndex, heading) => {
  const fixture = TestBed.createComponent(PenaltyDetailComponent);
  // The route has neither penalties nor baggage, so the headings must not depend on them.
  const segments = [{ departure: { cityName: '上海' }, arrival: { cityName: '东京' } }];
  fixture.componentRef.setInput('flights', [{ route: { segments } }]);
  fixture.componentRef.setInput('selectIndex', selectIndex);
  await fixture.whenStable();
  const headings = [...fixture.nativeElement.querySelectorAll('h3')].map(({ textContent }) =>
    textContent.trim(),
  );
  expect(headings).toEqual([heading, '上海 - 东京']);
});
