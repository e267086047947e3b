/*
 * Follows the rules sheet from a failed request to a successful retry. The failure must show its
 * own message, since "暂无规则说明" would wrongly tell the user that the fare has no rules.
 */
import { TestBed } from '@angular/core/testing';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { of, throwError } from 'rxjs';
import { FareRuleService } from './fare-rule.service';
import { PolicyInfoComponent } from './policy-info.component';

it('after a failed request for the rules shows an error and a retry, not that there are none', async () => {
  // The first call fails and every later one succeeds, so the rules can only come from a second
  // request.
  const queryDetail = vi
    .fn()
    .mockReturnValueOnce(throwError(() => new Error('offline')))
    .mockReturnValue(of({ returnPolicy: '免费退票' }));
  TestBed.configureTestingModule({
    providers: [provideOverlays(new FakeOverlays()), { provide: FareRuleService, useValue: { queryDetail } }],
  });
  const fixture = TestBed.createComponent(PolicyInfoComponent);
  // One query is enough, but the list must not be empty: `load` would then return without a
  // request.
  fixture.componentRef.setInput('params', [{}]);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect(page.textContent).toContain('规则查询失败');
  expect(page.textContent).not.toContain('暂无规则说明');
  page.querySelector<HTMLButtonElement>('button.retry')!.click();
  await fixture.whenStable();
  expect(page.textContent).toContain('免费退票');
});
