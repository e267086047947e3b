/*
 * Tests which parts of the status view appear for a given status. The helper `show` turns on the
 * retry button and the service number for each test, so whatever is absent was left out because of
 * the status, not because of an input.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { ErrorStatusComponent } from './error-status.component';

async function show(identity: string) {
  TestBed.configureTestingModule({
    providers: [{ provide: CommonInfoService, useValue: { getServiceNumber: () => of('400-000') } }],
  });
  const fixture = TestBed.createComponent(ErrorStatusComponent);
  for (const flag of ['showRetry', 'serviceNumberVisible']) fixture.componentRef.setInput(flag, true);
  fixture.componentRef.setInput('identity', identity);
  await fixture.whenStable();
  return { fixture, root: fixture.nativeElement as HTMLElement };
}

it('shows no button while loading', async () => {
  const { root } = await show('loading');
  // The exact text also proves that the service number is hidden, although it was asked for.
  expect(root.textContent!.trim()).toBe('正在加载...');
  expect(root.querySelector('ion-spinner')).not.toBeNull();
});

it('shows the service number, and emits one retry for a double tap', async () => {
  const { fixture, root } = await show('network');
  expect(root.querySelector('a')!.getAttribute('href')).toBe('tel:400-000');
  let retries = 0;
  fixture.componentInstance.retry.subscribe(() => retries++);
  const button = root.querySelector<HTMLElement>('ion-button')!;
  button.click();
  button.click();
  expect(retries).toBe(1);
});

// Each object inherits `toString`, so a plain lookup in `StatusInfo` would find a function instead
// of no entry.
it.each(['', 'toString'])('shows no picture for the unknown key "%s", but the retry button', async key => {
  const { root } = await show(key);
  expect(root.querySelector('img')).toBeNull();
  expect(root.querySelector('ion-button')).not.toBeNull();
});

it('hides a picture that can not be loaded, until another one is set', async () => {
  const { fixture, root } = await show('network');
  root.querySelector('img')!.dispatchEvent(new Event('error'));
  await fixture.whenStable();
  expect(root.querySelector('img')).toBeNull();
  // This status needs a different picture: "net_error" has the same URL as "network", so its
  // picture would stay hidden.
  fixture.componentRef.setInput('identity', 'empty');
  await fixture.whenStable();
  expect(root.querySelector('img')).not.toBeNull();
});
