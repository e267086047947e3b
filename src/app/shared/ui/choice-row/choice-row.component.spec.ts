/*
 * Clicks the clear button, if it is shown, and then the row, and compares the emitted events for
 * several combinations of inputs.
 */
import { TestBed } from '@angular/core/testing';
import { ChoiceRowComponent } from './choice-row.component';

it.each([
  [{ canClear: true, value: '甲' }, ['clear', 'choose']],
  [{ canClear: true, value: '甲', isLocked: true }, ['choose']],
  [{ canClear: true }, ['choose']],
  [{ value: '甲' }, ['choose']],
])('with %o the taps emit %j', async (inputs, expected) => {
  const fixture = TestBed.createComponent(ChoiceRowComponent);
  for (const [name, value] of Object.entries({ label: '项目', placeholder: '', ...inputs })) {
    fixture.componentRef.setInput(name, value);
  }
  await fixture.whenStable();
  const emitted: string[] = [];
  fixture.componentInstance.clear.subscribe(() => emitted.push('clear'));
  fixture.componentInstance.choose.subscribe(() => emitted.push('choose'));
  const row: HTMLElement = fixture.nativeElement;
  row.querySelector('button')?.click();
  row.querySelector<HTMLElement>('app-field-frame')!.click();
  // In the first case 'choose' appears once, so a tap on the clear button doesn't count as a tap
  // on the row.
  expect(emitted).toEqual(expected);
});
