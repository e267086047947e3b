/*
 * Drives FormFootDirective through a small page whose window height is faked. Each resize makes
 * the directive move the foot into or out of ion-content, and the test reads the resulting DOM and
 * focus.
 */
import { Component, CUSTOM_ELEMENTS_SCHEMA, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormFootDirective } from './form-foot.directive';

@Component({
  imports: [FormFootDirective],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <ion-content></ion-content>
    @if (isReady()) {
      <ion-footer appFormFoot><button>去付款</button></ion-footer>
    }
    <b></b>
  `,
})
class FormPage {
  readonly isReady = signal(true);
}

/**
 * The directive reads innerHeight when the event arrives, so the stub must come first. Its limit
 * is 480: 700 counts as high, 370 as low.
 */
const resize = (height: number) => {
  vi.stubGlobal('innerHeight', height);
  window.dispatchEvent(new Event('resize'));
};

it('the foot moves to the end of the form while the window is low, and is removed with the page', async () => {
  resize(700);
  const fixture = TestBed.createComponent(FormPage);
  const page: HTMLElement = fixture.nativeElement;
  document.body.append(page);
  await fixture.whenStable();
  // This order is the same while the foot is inside ion-content, hence the separate selector
  // checks. The b element shows that the foot returns to its old place.
  const order = () => [...page.querySelectorAll('ion-content, ion-footer, b')].map(part => part.localName);
  const button = page.querySelector('button')!;
  button.focus();
  for (let time = 0; time < 2; time++) {
    resize(370);
    expect(page.querySelector('ion-content > ion-footer')).not.toBeNull();
    expect(document.activeElement).toBe(button);
    resize(700);
    expect(page.querySelector('ion-content > ion-footer')).toBeNull();
    expect(order()).toEqual(['ion-content', 'ion-footer', 'b']);
  }

  resize(370);
  fixture.componentInstance.isReady.set(false);
  await fixture.whenStable();
  expect(page.querySelector('ion-footer')).toBeNull();
  // The new foot moves without a resize event, because its directive also fits it after the first
  // render.
  fixture.componentInstance.isReady.set(true);
  await fixture.whenStable();
  expect(page.querySelectorAll('ion-content > ion-footer')).toHaveLength(1);
  resize(700);
  expect(order()).toEqual(['ion-content', 'ion-footer', 'b']);
});
