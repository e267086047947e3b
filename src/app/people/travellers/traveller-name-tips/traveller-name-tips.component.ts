/*
 * Shows fixed instructions, in Chinese, for filling in a traveller's name, on a card above a
 * dimmed backdrop. It loads nothing and keeps no state: the backdrop, both buttons and the
 * back-button handler lead to the same `close` output. The component doesn't remove itself, so the
 * parent has to stop rendering it when `close` emits.
 */
import { Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** A dialog that explains how to write an English name. */
@Component({
  selector: 'app-traveller-name-tips',
  imports: [IonButton, IonIcon, ThrottleClickDirective],
  template: `
    <div class="backdrop" role="presentation" tabindex="-1" (throttleClick)="close.emit()"></div>
    <section role="dialog" aria-modal="true" aria-labelledby="name-tips-title">
      <div class="mvr-between">
        <h2 id="name-tips-title" class="mvr-title">旅客姓名填写说明</h2>
        <ion-button fill="clear" color="medium" aria-label="关闭" (throttleClick)="close.emit()">
          <ion-icon slot="icon-only" name="close-outline" aria-hidden="true" />
        </ion-button>
      </div>
      <p>· 英文姓名中不能包含数字或特殊符号</p>
      <p>· 姓在前，名在后，如有中间名则空一格紧随名之后。</p>
      <p class="example">例如：Surname填写“MILLER”，Given name 填写“ANNA MARIE”</p>
      <ion-button expand="block" (throttleClick)="close.emit()">我知道了</ion-button>
    </section>
  `,
  styles: `
    :host {
      position: fixed;
      inset: 0;
      z-index: 100;
      display: flex;
      align-items: center;
      justify-content: center;
    }
    .backdrop {
      position: absolute;
      inset: 0;
      background: rgba(0, 0, 0, 0.4);
    }
    section {
      position: relative;
      width: min(84vw, 340px);
      padding: 8px 16px 16px;
      border-radius: 14px;
      background: var(--mvr-card);
    }
    .mvr-between {
      margin-right: -12px;
    }
    p {
      margin: 0 0 8px;
    }
    .example {
      margin-bottom: 16px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
  `,
})
export class TravellerNameTipsComponent {
  /**
   * Carries no value, because the dialog has no choice to report.
   */
  readonly close = output<void>();

  constructor() {
    // The template asks for the icon by the name `close-outline`. Ionicons also registers a
    // camel-case key such as `closeOutline` under that form, so the name in the template has to
    // match this import.
    addIcons({ closeOutline });
    // The first callback returns true unconditionally, as the component has no open or closed
    // state of its own to report. The second takes the same way out as the buttons.
    closeOnBackButton(
      () => true,
      () => this.close.emit(),
    );
  }
}
