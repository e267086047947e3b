/*
 * Calls `sendCode` twice with a request that fails, and checks that each failure publishes a wait
 * of its own.
 */
import { TestBed } from '@angular/core/testing';
import { throwError } from 'rxjs';
import { codeControl, mobileControl } from '../sign-in-controls';
import { SmsCodeFieldComponent } from './sms-code-field.component';

it('each code that could not be sent starts a wait of 10 seconds', async () => {
  const fixture = TestBed.createComponent(SmsCodeFieldComponent);
  const request = vi.fn(() => throwError(() => new Error('offline')));
  const mobile = mobileControl();
  for (const [name, value] of Object.entries({ mobile, code: codeControl(), placeholder: '', request })) {
    fixture.componentRef.setInput(name, value);
  }
  await fixture.whenStable();
  mobile.setValue('13800138000');
  const field = fixture.componentInstance;
  await field['sendCode']();
  const first = field['codeResult']();
  await field['sendCode']();
  expect(request).toHaveBeenLastCalledWith('13800138000');
  expect(field['codeResult']()).toEqual({ coolDownTime: 10 });
  // The contents are equal but the objects differ. A signal compares by reference, so reusing one
  // object would hide the second wait from the button.
  expect(field['codeResult']()).not.toBe(first);
});
