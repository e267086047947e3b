/*
 * Tests the search bar inside a small page that records the changes and searches it emits. `setUp`
 * renders that page on fake timers; the tests then send the field the events of Ionic, the
 * keyboard or the user, move the clock around the pause of 500 ms, and compare what was recorded,
 * in order. The last test also creates the search bar alone, to subscribe to `cancel` by hand.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { OrvoSearchBarComponent } from './orvo-search-bar.component';

/**
 * The template has no `(cancel)` listener, and the last test relies on that: with one, the cancel
 * button would appear on focus.
 */
@Component({
  imports: [OrvoSearchBarComponent],
  template: `
    <app-orvo-search-bar
      [value]="value()"
      (changeInput)="changes.push($event)"
      (onSearch)="searches.push($event)"
      (ionChange)="fieldChanges = fieldChanges + 1"
    />
  `,
})
class HostComponent {
  readonly value = signal('上海');
  readonly changes: (string | undefined)[] = [];
  readonly searches: string[] = [];
  fieldChanges = 0;
}

async function setUp() {
  // The clock must be fake before the component exists, or its pauses would run on real timers.
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(HostComponent);
  fixture.detectChanges();
  // Waits out the pause of 500 ms, so that an emission for the first value would already be in
  // `changes` when a test starts.
  await vi.advanceTimersByTimeAsync(1000);
  const root: HTMLElement = fixture.nativeElement;
  const field = root.querySelector('ion-input')!;
  const type = (value: string) => field.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
  return { fixture, root, field, type, page: fixture.componentInstance };
}

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('emits after a pause in typing, not for each key nor for the first value', async () => {
  const { type, page } = await setUp();
  type('北');
  await vi.advanceTimersByTimeAsync(300);
  // Comes 300 ms after the first key and restarts the pause: the emission is due at 800 ms, not at
  // 500 ms.
  type('北京');
  await vi.advanceTimersByTimeAsync(499);
  expect(page.changes).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(page.changes).toEqual(['北京']);
  expect(page.fieldChanges).toBe(1);
});

it('emits the text without the blanks around it, and leaves them in the field', async () => {
  const { fixture, root, type, page } = await setUp();
  type(' 北京 ');
  await vi.advanceTimersByTimeAsync(500);
  // The page hands back the trimmed text. It equals `searched`, so the effect leaves the field and
  // its blanks alone.
  page.value.set('北京');
  fixture.detectChanges();
  root.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  await vi.advanceTimersByTimeAsync(500);
  expect([page.changes, page.searches]).toEqual([['北京'], ['北京']]);
  expect(fixture.debugElement.children[0].componentInstance.searchText()).toBe(' 北京 ');
});

it('keeps what the user has typed while the page returned the emitted text', async () => {
  const { fixture, type, page } = await setUp();
  type('CA150');
  await vi.advanceTimersByTimeAsync(500);
  type('CA1501');
  page.value.set('CA150');
  fixture.detectChanges();
  await vi.advanceTimersByTimeAsync(500);
  expect(page.changes).toEqual(['CA150', 'CA1501']);
  // Differs from both the last emitted text and the typed one, 'CA1501', so it replaces the
  // field's text and is emitted after the pause.
  page.value.set('');
  fixture.detectChanges();
  await vi.advanceTimersByTimeAsync(500);
  expect(page.changes).toEqual(['CA150', 'CA1501', '']);
});

it('emits nothing while the keyboard composes a word', async () => {
  const { field, type, page } = await setUp();
  field.dispatchEvent(new Event('compositionstart'));
  type('bei');
  await vi.advanceTimersByTimeAsync(600);
  type('北');
  // The new text and the end of the word both ask for an emission. The second request restarts the
  // pause of the first, so '北' is emitted once.
  field.dispatchEvent(new Event('compositionend'));
  await vi.advanceTimersByTimeAsync(600);
  expect(page.changes).toEqual(['北']);

  // Many keyboards compose words of Latin letters, too. When the user finishes such a word, the text in the
  // field stays the same, but the search bar must emit it.
  field.dispatchEvent(new Event('compositionstart'));
  type('CA');
  await vi.advanceTimersByTimeAsync(600);
  expect(page.changes).toEqual(['北']);
  field.dispatchEvent(new Event('compositionend'));
  await vi.advanceTimersByTimeAsync(600);
  expect(page.changes).toEqual(['北', 'CA']);
});

it('emits the letters of an unfinished word on phones with HarmonyOS, as on Android', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 (Phone; OpenHarmony 5.0) Mobile');
  const { field, type, page } = await setUp();
  field.dispatchEvent(new Event('compositionstart'));
  for (const letters of ['PV', 'PVG']) {
    type(letters);
    await vi.advanceTimersByTimeAsync(500);
  }
  // No change was held back on this platform, so the end of the word doesn't emit 'PVG' a second
  // time.
  field.dispatchEvent(new Event('compositionend'));
  await vi.advanceTimersByTimeAsync(500);
  expect(page.changes).toEqual(['PV', 'PVG']);
});

it('emits an unfinished word when the user leaves the field', async () => {
  const { field, type, page } = await setUp();
  field.dispatchEvent(new Event('compositionstart'));
  type('bei');
  await vi.advanceTimersByTimeAsync(500);
  // iPhones may send no `compositionend` when the user taps 完成 on the keyboard.
  field.dispatchEvent(new CustomEvent('ionBlur'));
  await vi.advanceTimersByTimeAsync(500);
  // No new `compositionstart` came before this text, so it is emitted like plain typing: the blur
  // has ended the word.
  type('beijing');
  await vi.advanceTimersByTimeAsync(500);
  expect(page.changes).toEqual(['bei', 'beijing']);
});

it('still works after the user has cleared it in the middle of a word', async () => {
  const { fixture, root, field, type, page } = await setUp();
  field.dispatchEvent(new Event('compositionstart', { bubbles: true }));
  type('bei');
  fixture.detectChanges();
  // The browser sends no event when it drops the word.
  root.querySelector<HTMLElement>('app-clear-button button')!.click();
  await vi.advanceTimersByTimeAsync(500);
  // U+2006 is a narrow blank. Here it stands inside the text, where `trim` wouldn't reach it;
  // `withoutSyllableBlanks` takes it out.
  type('CA\u20061501');
  await vi.advanceTimersByTimeAsync(500);
  expect(page.changes).toEqual([undefined, '', 'CA1501']);
});

it('emits a cleared field at once and after the pause, and a new value from the page', async () => {
  const { fixture, root, page } = await setUp();
  root.querySelector<HTMLElement>('app-clear-button button')!.click();
  expect(page.changes).toEqual([undefined]);
  await vi.advanceTimersByTimeAsync(500);
  page.value.set('广州');
  fixture.detectChanges();
  await vi.advanceTimersByTimeAsync(500);
  expect(page.changes).toEqual([undefined, '', '广州']);
});

it('emits one search for one press of the search key', async () => {
  const { root, field, page } = await setUp();
  root.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  // Arrives before the 500 ms after `submit` are over, so `debounceTime` lets only the later of
  // the two through.
  field.dispatchEvent(new Event('search'));
  await vi.advanceTimersByTimeAsync(500);
  expect(page.searches).toEqual(['上海']);
});

it('shows 取消 only if the page listens to it', async () => {
  const { fixture, root, field } = await setUp();
  const focus = (element: Element) => element.dispatchEvent(new CustomEvent('ionFocus'));
  focus(field);
  fixture.detectChanges();
  expect(root.querySelector('.cancel')).toBeNull();

  const alone = TestBed.createComponent(OrvoSearchBarComponent);
  let cancelled = 0;
  // Must subscribe before the focus, because `onFocus` reads `cancel.observed` at that moment to
  // decide about the button.
  alone.componentInstance.cancel.subscribe(() => cancelled++);
  alone.detectChanges();
  focus(alone.nativeElement.querySelector('ion-input'));
  alone.detectChanges();
  alone.nativeElement.querySelector('.cancel').click();
  expect(cancelled).toBe(1);
});
