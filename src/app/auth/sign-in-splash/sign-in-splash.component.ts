import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * Logo with a spinner, shown while a login link, WeChat or DingTalk signs the user in. After a failure it has
 * a retry button.
 */
@Component({
  selector: 'app-sign-in-splash',
  imports: [IonButton, IonSpinner, ThrottleClickDirective],
  template: `
    <div>
      @if (!hasFailed()) {
        <span class="ring"></span>
      }
      <img src="assets/imgs/logo.png" alt="" />
    </div>
    @if (hasFailed()) {
      <p>{{ reason() || '登录未完成' }}</p>
      <ion-button fill="outline" (throttleClick)="retry.emit()">重试</ion-button>
    } @else {
      <p>{{ text() }}</p>
      <ion-spinner name="dots" aria-hidden="true" />
    }
  `,
  styleUrl: './sign-in-splash.component.scss',
  host: { role: 'status' },
})
export class SignInSplashComponent {
  readonly text = input('加载中');
  readonly hasFailed = input(false);
  /** The gateway's message that explains why the sign-in failed; empty if there is none. */
  readonly reason = input('');
  readonly retry = output<void>();
}
