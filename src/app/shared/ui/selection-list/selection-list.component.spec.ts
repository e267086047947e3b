/*
 * Checks which options the list emits at the start and after each change, in single and multiple
 * mode. Ionic's controls are not operated; the tests send their `ionChange` events directly.
 */
import { TestBed } from '@angular/core/testing';
import { SelectionListComponent, SelectionListOption } from './selection-list.component';

/**
 * The first two are disabled, so the default must be "丙" at index 2.
 */
const options: SelectionListOption[] = [
  { value: '甲', disabled: true },
  { value: '乙', disabled: true },
  { value: '丙' },
  { value: '丁' },
];

async function show(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(SelectionListComponent);
  const changes: string[] = [];
  // Subscribes before the first rendering, because the default choice is emitted during
  // initialisation. Each event is recorded as the joined values, so an empty selection becomes ''.
  fixture.componentInstance.onChange.subscribe(chosen => changes.push(chosen.map(it => it.value).join('')));
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const change = async (selector: string, detail: object) => {
    fixture.nativeElement.querySelector(selector).dispatchEvent(new CustomEvent('ionChange', { detail }));
    await fixture.whenStable();
  };
  return { fixture, changes, change };
}

it('emits the first enabled option, each new choice and a cleared one', async () => {
  const { fixture, changes, change } = await show({ options });
  expect(changes).toEqual(['丙']);
  await change('ion-radio-group', { value: 3 });
  await change('ion-radio-group', { value: undefined });
  // New options clear the selection silently. The default is chosen only once, at initialisation,
  // so "戊" must not appear in the events.
  fixture.componentRef.setInput('options', [{ value: '戊' }]);
  await fixture.whenStable();
  expect(changes).toEqual(['丙', '丁', '']);
});

it('with several choices allowed, ticks the default one without an event', async () => {
  const { changes, change } = await show({ options, isMultiEnabled: true });
  expect(changes).toEqual([]);
  await change('ion-checkbox:last-of-type', { checked: true });
  // The third checkbox is "丙", which was ticked by default. The event before this one contains it
  // as well, which proves the default without an event of its own.
  await change('ion-checkbox:nth-of-type(3)', { checked: false });
  expect(changes).toEqual(['丙丁', '丁']);
});

it.each([
  ['the page asks for no default', { options, selectDefault: false }],
  ['no option can be selected', { options: options.slice(0, 2) }],
])('selects no option when %s', async (_, inputs) => {
  expect((await show(inputs)).changes).toEqual([]);
});
