/*
 * Checks that quick repeated taps count once, that taps stay inside the element, and that Enter
 * works on elements that aren't buttons. The host counts taps on the elements and on the row
 * around them separately.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ThrottleClickDirective } from './throttle-click.directive';

@Component({
  imports: [ThrottleClickDirective],
  template: `
    <div (click)="rowTaps = rowTaps + 1" role="presentation">
      <span (throttleClick)="taps = taps + 1">确定</span>
      <button type="button" (throttleClick)="taps = taps + 1">取消</button>
    </div>
  `,
})
class HostComponent {
  taps = 0;
  rowTaps = 0;
}

it('emits only the first of several quick taps, and none reaches the row around the element', async () => {
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(HostComponent);
  fixture.detectChanges();
  const page = fixture.componentInstance;
  const span: HTMLElement = fixture.nativeElement.querySelector('span');
  span.click();
  // Within the default 700 ms, so the second tap is ignored.
  vi.advanceTimersByTime(300);
  span.click();
  expect(page.taps).toBe(1);
  // Now 800 ms after the first tap. An ignored tap doesn't extend the pause; otherwise it would
  // last until 1000 ms and this tap would fail.
  vi.advanceTimersByTime(500);
  span.click();
  expect(page.taps).toBe(2);
  expect(page.rowTaps).toBe(0);
  vi.useRealTimers();
});

it('makes an element that is no button work with the keyboard', () => {
  const fixture = TestBed.createComponent(HostComponent);
  fixture.detectChanges();
  const [span, button]: HTMLElement[] = fixture.nativeElement.querySelectorAll('span, button');
  expect([span.getAttribute('role'), span.tabIndex]).toEqual(['button', 0]);
  expect(button.hasAttribute('role')).toBe(false);
  const enter = () => new KeyboardEvent('keydown', { key: 'Enter', bubbles: true });
  span.dispatchEvent(enter());
  button.dispatchEvent(enter()); // on a real button, the browser creates the click for Enter
  expect(fixture.componentInstance.taps).toBe(1);
});
