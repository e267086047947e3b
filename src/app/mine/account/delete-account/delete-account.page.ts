/*
 * Lists what the user gives up by closing the account and leads on to the confirmation. The page
 * sends no request and keeps no changing state: the template numbers the fixed texts of `tipList`,
 * and the button in the footer calls `openNextStep`, which navigates.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

/** Shows what the user loses by deleting the account. */
@Component({
  selector: 'app-delete-account',
  imports: [IonButton, IonContent, IonFooter, IonIcon, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="注销" />
    <ion-content>
      <section class="notice">
        <h2><ion-icon name="information-circle-outline" aria-hidden="true" />温馨提示</h2>
        账号注销后将影响以下权益
      </section>
      <section class="mvr-card">
        @for (tip of tipList; track tip) {
          <p>
            <span>{{ $index + 1 }}.</span> {{ tip }}
          </p>
        }
      </section>
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button (throttleClick)="openNextStep()">下一步</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    .notice {
      margin: var(--mvr-gap);
      padding: 12px 16px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 14px;
    }
    h2 {
      display: flex;
      align-items: center;
      gap: 4px;
      margin-bottom: 4px;
    }
    ion-icon {
      font-size: 20px;
    }
    p {
      display: flex;
      gap: 4px;
      margin: 0;
      line-height: 1.6;
    }
    p + p {
      margin-top: 12px;
    }
  `,
})
export class DeleteAccountPage {
  private readonly router = inject(RouterService);

  protected readonly tipList = [
    '账号不能再恢复，请谨慎操作',
    '历史订单不能再进行查询',
    '放弃积分及积分权益',
    '存在未完成的订单，将不能再进行线上操作',
    '为了保障您的信息安全和账号权益，注销需手机验证您的身份',
  ];

  /**
   * Registers the icon before the template renders: `addIcons` makes the camel-case key available
   * as `information-circle-outline`, the name that the heading uses.
   */
  constructor() {
    addIcons({ informationCircleOutline });
  }

  /**
   * The outcome of the navigation isn't awaited, as nothing on this page depends on it.
   */
  protected openNextStep(): void {
    void this.router.push('confirm');
  }
}
