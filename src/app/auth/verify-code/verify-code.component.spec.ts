/*
 * Renders the captcha window with a fake modal and drives it through its buttons and its field, as
 * a user would. The result is read from the call to the modal's `dismiss`.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { of } from 'rxjs';
import { CaptchaHttpService } from './captcha-http.service';
import { VerifyCodeComponent } from './verify-code.component';

function open() {
  const dismiss = vi.fn();
  // The component calls `addEventListener` on the modal, so a plain object with `dismiss` would
  // not be enough.
  const modal = Object.assign(new EventTarget(), { dismiss });
  TestBed.configureTestingModule({
    providers: [
      { provide: IonModalToken, useValue: modal },
      { provide: ModalController, useValue: {} },
      { provide: CaptchaHttpService, useValue: { getCaptchaToken: () => of('second') } },
    ],
  });
  const fixture = TestBed.createComponent(VerifyCodeComponent);
  // The token must be set before the first `detectChanges`, because `ngOnInit` reads it just once.
  fixture.componentRef.setInput('captchaToken', 'first');
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  const click = (text: string) => {
    [...host.querySelectorAll<HTMLElement>('ion-button')]
      .find(item => item.textContent?.includes(text))!
      .click();
    fixture.detectChanges();
  };
  const type = (text: string) => {
    const field = host.querySelector('input')!;
    field.value = text;
    // Setting `value` from code fires no event, so without this the form control would stay empty.
    field.dispatchEvent(new Event('input'));
  };
  return { dismiss, host, click, type };
}

// The rows cover an empty field, three characters instead of four, and four characters of which
// some are neither Latin letters nor digits.
it.each([
  ['', '验证码不能为空'],
  ['a7K', '只能是四位英文字母或数字组合'],
  ['a7K!', '只能是四位英文字母或数字组合'],
  ['验证码错', '只能是四位英文字母或数字组合'],
])('the captcha window rejects %j', (typed, message) => {
  const { dismiss, host, click, type } = open();
  if (typed) type(typed);
  click('确定');
  expect(host.querySelector('app-input-validation')?.textContent).toContain(message);
  expect(dismiss).not.toHaveBeenCalled();
});

it('the captcha window returns the typed characters with the token of the last picture', () => {
  const { dismiss, host, click, type } = open();
  click('换一张');
  expect(host.querySelector('img[alt="图形验证码"]')?.getAttribute('src')).toContain('captchaToken=second');
  type('a7Kp');
  click('确定');
  // The token is `second`, not the `first` passed in: it has to match the picture on screen.
  expect(dismiss).toHaveBeenCalledWith({ captchaCode: 'a7Kp', captchaToken: 'second' });
});
