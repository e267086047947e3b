/*
 * Checks the panel inside a small host page that decides when it is open. The panel looks for the
 * content, header and footer among its siblings, so the tests add these elements directly to the
 * host page. They then follow one cycle: opening changes the page around the panel, and closing or
 * removing the panel restores it.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { findBackHandler } from '@app/core/feedback/top-window';
import { SlideCoverComponent } from './slide-cover.component';

/**
 * Only counts `close` events and doesn't react to them, so the panel stays open until a test sets
 * `isOpen` itself.
 */
@Component({
  imports: [SlideCoverComponent],
  template: `
    @if (isThere()) {
      <app-slide-cover [bottom]="bottom()" [isShowCotent]="isOpen()" (close)="closed = closed + 1">
        <b>费用</b>
      </app-slide-cover>
    }
    <ng-content />
  `,
})
class FeePage {
  readonly isOpen = signal(false);
  readonly isThere = signal(true);
  readonly bottom = signal(0);
  closed = 0;
}

async function show(content?: HTMLElement) {
  const fixture = TestBed.createComponent(FeePage);
  const page: HTMLElement = fixture.nativeElement;
  if (content) page.append(content);
  // The page must be in the document, since an element outside it can't take the focus.
  document.body.append(page);
  await fixture.whenStable();
  return { fixture, page, feePage: fixture.componentInstance };
}

it('emits `close` only for a tap beside the panel', async () => {
  const { fixture, page, feePage } = await show(document.createElement('ion-content'));
  feePage.isOpen.set(true);
  await fixture.whenStable();
  page.querySelector('b')!.click();
  expect(feePage.closed).toBe(0);
  page.querySelector<HTMLElement>('.dim')!.click();
  expect(feePage.closed).toBe(1);
  // A tap only asks for closing. The panel remains open because the page hasn't changed
  // `isShowCotent`.
  expect(page.querySelector('.panel.show')).not.toBeNull();
});

// Without an `ion-content` the panel has no page to cover, so the input alone must not open it.
it('stays closed without a page content', async () => {
  const { fixture, page, feePage } = await show();
  feePage.isOpen.set(true);
  await fixture.whenStable();
  expect(page.querySelector('.show')).toBeNull();
});

it('blocks touches of the order page while open, and keeps its other styles', async () => {
  const content = document.createElement('ion-content');
  // The component blocks touches only for a content with this id.
  content.id = 'hotel-order-detail-content';
  content.setAttribute('style', '--page-colour: red');
  const { fixture, feePage } = await show(content);
  feePage.isOpen.set(true);
  await fixture.whenStable();
  expect(content.style.pointerEvents).toBe('none');
  // Removes the component while it is still open. The clean-up must run then too, or the page
  // would stay blocked.
  feePage.isThere.set(false);
  await fixture.whenStable();
  expect(content.style.pointerEvents).toBe('');
  // The clean-up may remove only `pointer-events`. Resetting the whole style attribute would lose
  // the page's own values.
  expect(content.style.getPropertyValue('--page-colour')).toBe('red');
});

it('makes the page behind an open panel inert, and returns the focus when it closes', async () => {
  const content = document.createElement('ion-content');
  content.innerHTML = '<button>明细</button>';
  const { fixture, feePage } = await show(content);
  const button = content.querySelector('button')!;
  // The button needs the focus before the panel opens, because this is the element that must get
  // it back.
  button.focus();
  feePage.isOpen.set(true);
  await fixture.whenStable();
  expect(content.hasAttribute('inert')).toBe(true);
  expect(document.activeElement).not.toBe(button);
  feePage.isOpen.set(false);
  await fixture.whenStable();
  expect(content.hasAttribute('inert')).toBe(false);
  expect(document.activeElement).toBe(button);
});

it('handles the back button only while its page is in front', async () => {
  const { fixture, page, feePage } = await show(document.createElement('ion-content'));
  feePage.isOpen.set(true);
  await fixture.whenStable();
  expect(findBackHandler()).toBeDefined();
  // The panel is still open here. Only the class on the page around it has changed, and that alone
  // must turn the handler off.
  page.classList.add('ion-page-hidden');
  expect(findBackHandler()).toBeUndefined();
});

it('ends above the foot of the page that stays usable, whatever its height', async () => {
  const { fixture, page, feePage } = await show(document.createElement('ion-content'));
  const foot = document.createElement('ion-footer');
  // Gives the footer a fixed height, so that the result doesn't depend on a real layout.
  Object.defineProperty(foot, 'offsetHeight', { value: 94 });
  page.append(foot);
  feePage.isOpen.set(true);
  await fixture.whenStable();
  // With `bottom` at 0 the panel covers the footer, so it becomes inert like the content.
  expect(foot.hasAttribute('inert')).toBe(true);
  // Closes the panel before changing `bottom`. The parts to make inert are chosen at opening, so a
  // change while it is open would not free the footer.
  feePage.isOpen.set(false);
  feePage.bottom.set(60);
  await fixture.whenStable();
  feePage.isOpen.set(true);
  await fixture.whenStable();
  expect(foot.hasAttribute('inert')).toBe(false);
  // The 60 only says that the footer stays free. The distance is its measured height of 94 plus 1
  // for the line above it.
  expect(page.querySelector<HTMLElement>('.dim')!.style.bottom).toBe('95px');
  // On a screen with little height, the footer is inside the page's content and scrolls with it. The open
  // panel must then cover the whole content with the footer. `.dim` contains the panel, so it must reach the
  // bottom of the page.
  page.querySelector('ion-content')!.append(foot);
  // The footer is measured on opening and on resize, so moving it has no effect until this event.
  window.dispatchEvent(new Event('resize'));
  await fixture.whenStable();
  // `bottom` is still 60, but the measured height is now 0. That 0 counts as a real value and must
  // not fall back to 60.
  expect(page.querySelector<HTMLElement>('.dim')!.style.bottom).toBe('0px');
});
