/*
 * Mounts the shared fields in one reactive form and follows a text from the DOM event through
 * cleaning into the form control, and back into the field or its error messages. `setUp` creates
 * the host and hands out `send`, which puts a text into an inner field and fires an event, and
 * `texts`, which reads the rendered messages. Rendering is asynchronous, so `send` waits until the
 * fixture is stable. A test that changes the form or dispatches events itself has to wait likewise
 * before it reads messages.
 */
import { Component, computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { CommonInputRowComponent } from './common-input-row/common-input-row.component';
import { InputValidationComponent } from './input-validation/input-validation.component';
import { OrvoInputComponent } from './orvo-input/orvo-input.component';

@Component({
  imports: [CommonInputRowComponent, InputValidationComponent, OrvoInputComponent, ReactiveFormsModule],
  template: `
    <form [formGroup]="form">
      <app-common-input-row
        formControlName="email"
        [errorConfig]="{ required: '请输入正确的邮箱' }"
        (valueChange)="changes.push($event)"
      />
      <app-orvo-input formControlName="mobile" type="tel" [maxlength]="11" clearInput />
      <app-common-input-row class="number" formControlName="docNo" printed="number" [maxlength]="18" />
      <app-common-input-row class="name" formControlName="name" printed="name" />
      <app-common-input-row class="approval" formControlName="approvalNo" printed="approval" />
      <app-input-validation [control]="form.controls.mobile" />
      <app-orvo-input class="code" formControlName="code" autocomplete="one-time-code" [maxlength]="6" />
      <app-orvo-input class="password" formControlName="password" type="password" />
    </form>
  `,
})
class HostComponent {
  /**
   * Collects the `valueChange` events of the email row only.
   */
  readonly changes: string[] = [];
  readonly form = new FormGroup({
    email: new FormControl('a@b.cn', [Validators.required, Validators.email]),
    docNo: new FormControl(''),
    name: new FormControl(''),
    approvalNo: new FormControl(''),
    mobile: new FormControl('', [Validators.required, Validators.pattern(/^1\d{10}$/)]),
    code: new FormControl(''),
    password: new FormControl(''),
  });
}

async function setUp() {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  // The first match counts: a bare `app-common-input-row` is the email row, and a bare
  // `app-orvo-input` is the mobile field. Without `value`, the field keeps its text and its
  // cursor.
  const send = async (selector: string, event: string, value?: string) => {
    const field = root.querySelector<HTMLInputElement>(`${selector} :is(input, ion-input)`)!;
    if (value !== undefined) field.value = value;
    field.dispatchEvent(new Event(event));
    await fixture.whenStable();
  };
  const texts = (selector: string) =>
    [...root.querySelectorAll(selector)].map(node => node.textContent?.trim());
  const { form, changes } = fixture.componentInstance;
  return { fixture, root, send, texts, form, changes };
}

it('an input row shows its errors when the user leaves the field, and then updates them while the user types', async () => {
  const { send, texts, form } = await setUp();
  // An empty text breaks only `required`, because `Validators.email` accepts it. No message may
  // appear before the blur.
  await send('app-common-input-row', 'ionInput', '');
  expect(texts('.error')).toEqual([]);
  await send('app-common-input-row', 'ionBlur');
  expect(texts('.error')).toEqual(['请输入正确的邮箱']);
  // Leaving the field shows the errors, but the control itself stays untouched.
  expect(form.controls.email.touched).toBe(false);
  await send('app-common-input-row', 'ionInput', 'a');
  // "a" satisfies `required` but is no address. `errorConfig` has a text for `required` only, so a
  // different message appears.
  expect(texts('.error')).toEqual(['邮箱格式错误']);
  await send('app-common-input-row', 'ionInput', 'a@c.cn');
  expect(texts('.error')).toEqual([]);
});

it('an input row removes an error that no longer applies when the rules change', async () => {
  const { fixture, send, texts, form } = await setUp();
  await send('app-common-input-row', 'ionInput', '');
  await send('app-common-input-row', 'ionBlur');
  expect(texts('.error')).toEqual(['请输入正确的邮箱']);
  form.controls.email.setValidators(null);
  // `setValidators` alone leaves the old errors in place. Only this call validates again and
  // reports the new status.
  form.controls.email.updateValueAndValidity();
  await fixture.whenStable();
  expect(texts('.error')).toEqual([]);
});

it('an input row uses the new control when the page replaces one', async () => {
  const { fixture, send, texts, form } = await setUp();
  // "x" fails the email rule, whereas the replaced control held a valid address. The message
  // therefore proves that the row reads the new control.
  const email = new FormControl('x', Validators.email);
  form.setControl('email', email);
  await fixture.whenStable();
  await send('app-common-input-row', 'ionBlur');
  expect(texts('.error')).toEqual(['邮箱格式错误']);
});

it('fields emit a value that the form writes, once and only if it differs', async () => {
  const { fixture, form, changes } = await setUp();
  // The first write of each control counts as the start, so it neither emits nor makes the form
  // dirty.
  expect([form.dirty, changes]).toEqual([false, []]);
  form.patchValue({ email: 'a@b.cn', mobile: '138' });
  await fixture.whenStable();
  // The email was patched with the text it already had, so nothing is reported. The mobile number
  // did change, and `report` passed it back to the form, which made that control dirty.
  expect([changes, form.controls.email.dirty]).toEqual([[], false]);
  expect([form.controls.mobile.dirty, form.controls.mobile.touched]).toEqual([true, true]);
  form.patchValue({ email: 'c@d.cn' });
  await fixture.whenStable();
  expect([changes, form.controls.email.dirty]).toEqual([['c@d.cn'], true]);
});

// There is no form here: the text comes from the `value` input alone. An undefined value is
// ignored only on the first run of the effect in `FieldValue`, so a later one must clear the row.
it('a row becomes empty when the page removes the value that it had from the start', async () => {
  const fixture = TestBed.createComponent(CommonInputRowComponent);
  fixture.componentRef.setInput('readonly', true);
  fixture.componentRef.setInput('value', 'lin@haiyue.cn');
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('lin@haiyue.cn');
  fixture.componentRef.setInput('value', undefined);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).not.toContain('lin@haiyue.cn');
});

it('a pasted phone number keeps its last digits', async () => {
  const { root, send, form } = await setUp();
  // The pasted text has 17 characters. Cutting it to 11 before the cleaning would lose the end of
  // the number.
  await send('app-orvo-input', 'input', '+86 138 0013 8000');
  expect(form.value.mobile).toBe('13800138000');
  // The user types a twelfth digit. It must also disappear from the text in the field.
  await send('app-orvo-input', 'input', '138001380009');
  expect(form.value.mobile).toBe('13800138000');
  expect(root.querySelector<HTMLInputElement>('app-orvo-input input')!.value).toBe('13800138000');
});

// In the first text, the "5" of the minutes must not be taken for a code. The second has twelve
// digits, as if a new code had been pasted after an old one, and the last six count.
it.each(['【海悦】验证码123456，5分钟内有效', '654321123456'])(
  'the text "%s" becomes its last code, also in browsers that do not know such fields',
  async text => {
    const { root, send, form } = await setUp();
    const field = root.querySelector('.code input')!;
    // These browsers return an empty text for values that they don't know.
    Object.defineProperty(field, 'autocomplete', { value: '' });
    await send('.code', 'input', text);
    expect(form.value.code).toBe('123456');
  },
);

it('a password that the browser fills in counts although the field only gets "change"', async () => {
  const { send, form } = await setUp();
  await send('.password', 'change', 'Travel2024');
  expect(form.value.password).toBe('Travel2024');
});

// Blanks depend on their neighbours: they go between Chinese characters and next to one, but stay
// as plain spaces between Latin words. U+2006 is removed even there, as it only separates
// syllables. Approval numbers get plain digits and letters but keep their wide brackets and comma,
// and their letters stay small.
it.each([
  ['.number', ' 320106 19890412271x\u200b ', '32010619890412271X'],
  ['.number', '３２０１０６１９８９０４１２２７１ｘ', '32010619890412271X'],
  ['.name', 'li Ming', 'li Ming'],
  ['.name', 'li\u2006ming', 'liming'],
  ['.name', 'li\u00a0ming\u3000jun', 'li ming jun'],
  ['.name', '李　明', '李明'],
  ['.name', '陈 yan', '陈yan'],
  ['.name', '古丽 • 阿卜杜', '古丽·阿卜杜'],
  // Characters that only look like 高, 马, 龙 and 李.
  ['.name', '\u2fbc明', '高明'],
  ['.name', '\u2ee2明\u2ef0', '马明龙'],
  ['.name', '\uf9e1ｙａｎ', '李yan'],
  ['.approval', '财行［２０２６］５号，ａ', '财行［2026］5号，a'],
])('%s converts "%s" to "%s"', async (field, typed, printed) => {
  const { send, form } = await setUp();
  await send(field, 'ionInput', typed);
  expect(Object.values(form.value)).toContain(printed);
});

// In both rows the cursor stands behind the fourth character, which is the one to go, so it ends
// up at 3. The surplus digit is removed where it was typed, not at the end: dropping the last
// digit would give 13850013800.
it.each([
  ['a space typed', '138 00138000', 4, '13800138000', 3],
  ['a surplus digit typed', '138500138000', 4, '13800138000', 3],
])(
  '%s in the middle of a phone number is removed, and the cursor keeps its place',
  async (_, typed, caret, text, place) => {
    const { root, send } = await setUp();
    const field = root.querySelector<HTMLInputElement>('app-orvo-input input')!;
    field.value = typed;
    field.setSelectionRange(caret, caret);
    // No value is passed, since assigning one again could move the cursor.
    await send('app-orvo-input', 'input');
    expect([field.value, field.selectionStart]).toEqual([text, place]);
  },
);

it('a number is cleaned only after the keyboard has composed it', async () => {
  const { root, form } = await setUp();
  const field = root.querySelector<HTMLInputElement>('app-orvo-input input')!;
  field.value = '138 0013 8000';
  // While `isComposing` is set, the blanks must survive, because replacing the text would disturb
  // the composition. The cleaning follows at `compositionend`, which also updates the form without
  // another `input` event.
  field.dispatchEvent(new InputEvent('input', { isComposing: true }));
  expect(field.value).toBe('138 0013 8000');
  field.dispatchEvent(new Event('compositionend'));
  expect([field.value, form.value.mobile]).toEqual(['13800138000', '13800138000']);
});

it('messages about an unfinished word wait until the user has finished it, leaves the field or sends the form', async () => {
  const { fixture, root, send, texts } = await setUp();
  const field = root.querySelector<HTMLInputElement>('app-orvo-input input')!;
  const compose = async (type: string, value: string) => {
    field.dispatchEvent(new CompositionEvent(type, { bubbles: true }));
    await send('app-orvo-input', 'input', value);
  };
  const ends: [string, EventTarget][] = [
    ['compositionend', field],
    ['focusout', field],
    ['click', document.body],
  ];
  // The `computed` below stands for a running template update. Angular forbids setting signals in
  // there, so the message has to appear even if the event arrives at such a moment.
  for (const [end, target] of ends) {
    // In the first round this makes the control dirty and valid. Later rounds start with the same
    // number, so no old message is left.
    await send('app-orvo-input', 'input', '13800138000');
    await compose('compositionstart', '1');
    // "1" already breaks the pattern, but the word is unfinished.
    expect(texts('.line')).toEqual([]);
    // Older browsers send "focusout" while a template is being updated: when it disables the focused button.
    computed(() => target.dispatchEvent(new Event(end, { bubbles: true })))();
    await fixture.whenStable();
    expect(texts('.line')).toEqual(['格式错误']);
    // A message that is already shown stays while the user corrects the text, and goes as soon as it is right.
    await compose('compositionupdate', '13');
    expect(texts('.line')).toEqual(['格式错误']);
    await compose('compositionupdate', '13800138000');
    expect(texts('.line')).toEqual([]);
  }
});

it('blanks alone count as empty, and stay in the field while the user types', async () => {
  const { root, send, form } = await setUp();
  await send('app-common-input-row', 'ionInput', '  ');
  expect(form.value.email).toBe('');
  // The form gets an empty text, yet the blanks must not vanish under the user's cursor. Once
  // other characters follow, the form receives the leading blanks as well.
  expect(root.querySelector('ion-input')!.value).toBe('  ');
  await send('app-common-input-row', 'ionInput', '  a b');
  expect(form.value.email).toBe('  a b');
});

it('the error list shows dirty fields only, with an empty line for an error without a text', async () => {
  const { fixture, send, texts, form } = await setUp();
  // The empty mobile number is already invalid here, but nobody has changed it yet.
  expect(texts('.line')).toEqual([]);
  await send('app-orvo-input', 'input', '138');
  expect(texts('.line')).toEqual(['格式错误']);
  // `setErrors` replaces the pattern error and leaves the control dirty. `taken` has no text, so
  // its line is empty.
  form.controls.mobile.setErrors({ required: true, taken: true });
  await fixture.whenStable();
  expect(texts('.line')).toEqual(['必填项', '']);
});
