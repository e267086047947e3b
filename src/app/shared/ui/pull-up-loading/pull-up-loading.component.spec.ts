import { TestBed } from '@angular/core/testing';
import { PullUpLoadingComponent } from './pull-up-loading.component';

it('updates its text at the end of each page request', async () => {
  const fixture = TestBed.createComponent(PullUpLoadingComponent);
  const scroll: HTMLIonInfiniteScrollElement = fixture.nativeElement.querySelector('ion-infinite-scroll');
  const content: HTMLIonInfiniteScrollContentElement = fixture.nativeElement.querySelector(
    'ion-infinite-scroll-content',
  );
  const complete = vi.spyOn(scroll, 'complete').mockResolvedValue();
  let loads = 0;
  fixture.componentInstance.load.subscribe(() => loads++);
  const pull = () => scroll.dispatchEvent(new CustomEvent('ionInfinite'));
  const finish = async (hasMore: boolean) => {
    fixture.componentRef.setInput('complete', false);
    await fixture.whenStable();
    fixture.componentRef.setInput('complete', true);
    fixture.componentRef.setInput('hasMore', hasMore);
    await fixture.whenStable();
  };

  await finish(true);
  expect([content.loadingText, content.loadingSpinner]).toEqual(['加载更多...', 'bubbles']);
  pull();
  expect(loads).toBe(1);

  complete.mockClear();
  await finish(false);
  pull();
  expect([content.loadingText, content.loadingSpinner]).toEqual(['没有更多了...', null]);
  expect(complete).not.toHaveBeenCalled();
  expect(loads).toBe(1);

  // The list had ended. Now the user refreshes it, and this time there are further pages to load (`true`). So
  // scrolling to the end must request the next page again.
  await finish(true);
  expect(complete).toHaveBeenCalledOnce();
  pull();
  expect(loads).toBe(2);
});

it('requests further pages after the list has refreshed silently and no longer ends here', async () => {
  const fixture = TestBed.createComponent(PullUpLoadingComponent);
  const page: HTMLElement = fixture.nativeElement;
  const load = vi.fn();
  fixture.componentInstance.load.subscribe(load);
  fixture.componentRef.setInput('complete', true);
  fixture.componentRef.setInput('hasMore', false);
  await fixture.whenStable();
  fixture.componentRef.setInput('hasMore', true);
  await fixture.whenStable();
  page.querySelector('ion-infinite-scroll')!.dispatchEvent(new CustomEvent('ionInfinite'));
  expect(load).toHaveBeenCalledOnce();
});

it('requests a failed page only after a tap', async () => {
  const fixture = TestBed.createComponent(PullUpLoadingComponent);
  const page: HTMLElement = fixture.nativeElement;
  const load = vi.fn();
  fixture.componentInstance.load.subscribe(load);
  const set = async (complete: boolean, hasFailed: boolean) => {
    fixture.componentRef.setInput('complete', complete);
    fixture.componentRef.setInput('hasFailed', hasFailed);
    await fixture.whenStable();
  };
  await set(false, false);
  await set(true, true);
  page.querySelector('ion-infinite-scroll')!.dispatchEvent(new CustomEvent('ionInfinite'));
  expect(load).not.toHaveBeenCalled();
  const retry = page.querySelector('button')!;
  expect(retry.textContent).toContain('加载失败，点击重试');
  retry.click();
  expect(load).toHaveBeenCalledOnce();
  await set(false, false);
  expect(retry.disabled).toBe(true);
  await set(true, false);
  expect(page.querySelector('button')).toBeNull();
});
