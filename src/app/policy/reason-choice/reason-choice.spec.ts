/*
 * Tests which option is marked for a given form value, what the form receives when the user
 * selects an option, and when a typed reason is accepted. The component tests go through `show`,
 * which plays the part of the form and of the Ionic radio group.
 */
import { TestBed } from '@angular/core/testing';
import { ReasonChoiceComponent, isReasonAllowed } from './reason-choice.component';

async function show(
  reason: string | undefined,
  supportItemOthers: boolean,
  keepsText = false,
  optionItems = ['会议', '展会'],
) {
  const fixture = TestBed.createComponent(ReasonChoiceComponent);
  const choice = fixture.componentInstance;
  const values: unknown[] = [];
  // Collects what the component reports to the form. Values set with `writeValue` must not appear
  // here, only the user's choices.
  choice.registerOnChange(value => values.push(value));
  fixture.componentRef.setInput('options', { optionItems, supportItemOthers });
  fixture.componentRef.setInput('keepsText', keepsText);
  choice.writeValue(reason);
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  const selected = () => root.querySelector('ion-radio-group')!.value;
  const pick = async (value: string) => {
    root.querySelector('ion-radio-group')!.dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
    await fixture.whenStable();
  };
  return { selected, pick, values, typed: () => root.querySelector('ion-textarea')?.value };
}

// A text that isn't listed counts as typed earlier and marks "其他", if offered. An empty text does
// so too, but undefined means that nothing has been chosen.
it.each([
  ['会议', true, '会议', undefined],
  ['客户指定', true, '其他', '客户指定'],
  ['客户指定', false, '', undefined],
  ['', true, '其他', ''],
  [undefined, true, '', undefined],
])('for the reason "%s" with "其他" offered (%s) selects "%s"', async (reason, hasOthers, expected, text) => {
  const { selected, typed } = await show(reason, hasOthers);
  expect([selected(), typed()]).toEqual([expected, text]);
});

it.each([
  [false, ['会议', '']],
  [true, ['会议', '客户指定']],
])('choosing "其他" again restores its text: %s', async (keepsText, expected) => {
  // Choosing "会议" replaces the typed text in the form, so only the component can still know it
  // afterwards.
  const { pick, values } = await show('客户指定', true, keepsText);
  await pick('会议');
  await pick('其他');
  expect(values).toEqual(expected);
});

it('without listed reasons, the text field for a typed one is open from the start', async () => {
  const { selected, typed, values } = await show(undefined, true, false, []);
  // The field is open although the form has no value yet, and opening it reports nothing.
  expect([selected(), typed()]).toEqual(['其他', undefined]);
  expect(values).toEqual([]);
});

it('choosing "其他" sets an empty text before the user types', async () => {
  const { pick, values } = await show(undefined, true);
  await pick('其他');
  expect(values).toEqual(['']);
});

// An empty list accepts typed reasons because "其他" is then offered by itself; absent options
// accept none.
it.each([
  [{ optionItems: ['会议'], supportItemOthers: true }, true],
  [{ optionItems: ['会议', '其他'] }, true],
  [{ optionItems: ['会议'] }, false],
  [{ optionItems: [] }, true],
  [undefined, false],
])('with %o a typed reason is allowed: %s', (options, isTaken) => {
  expect(isReasonAllowed(options, '客户指定')).toBe(isTaken);
});
