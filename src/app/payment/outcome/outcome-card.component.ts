/*
 * Renders an `Outcome` as a picture and a message and keeps no state of its own. The parent passes
 * in the result, and a tap on either button only emits an output, so the parent does the
 * navigation. When the parent replaces the outcome, for example after polling, the `aria-live`
 * section lets screen readers announce the new text.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PhrasesPipe } from '@app/shared/format/pipes/phrases.pipe';
import type { Outcome } from './outcome';

/**
 * The result of a payment, refund or other request, with buttons to the home page and to the order. Content
 * inside the tag stands below the message, or above it with the attribute `aboveMessage`.
 */
@Component({
  selector: 'app-outcome-card',
  imports: [IonButton, PhrasesPipe, ThrottleClickDirective],
  template: `
    <section class="mvr-card" aria-live="polite">
      <img [src]="'assets/imgs/hotel/pay-' + outcome().img + '.svg'" alt="" />
      <ng-content select="[aboveMessage]" />
      @if (outcome().message) {
        <p class="mvr-title mvr-places">{{ outcome().message | phrases }}</p>
      }
      <ng-content />
    </section>
    <div class="mvr-foot">
      <ion-button fill="outline" (throttleClick)="home.emit()">返回首页</ion-button>
      <ion-button (throttleClick)="order.emit()">{{ orderText() }}</ion-button>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 100%;
    }
    section {
      padding: 32px 20px;
      color: var(--mvr-text-2);
      font-size: 14px;
      text-align: center;
    }
    img {
      width: 96px;
      height: 96px;
    }
    section ::ng-deep p {
      margin: 8px 0 0;
      text-wrap: balance;
    }
    .mvr-title {
      margin-top: 16px;
      color: var(--mvr-text);
    }
    // At the bottom of the screen, like the main buttons of all other pages.
    .mvr-foot {
      margin-top: auto;
      box-shadow: 0 -1px 0 var(--mvr-line);
    }
  `,
})
export class OutcomeCardComponent {
  /**
   * `img` becomes part of a file name: "wait" loads `pay-wait.svg`, so a new value needs a
   * matching picture. With an empty message, as `paymentOutcome` returns for an unknown status,
   * the paragraph is left out. `title` isn't shown here.
   */
  readonly outcome = input.required<Outcome>();
  readonly orderText = input('查看订单');
  /**
   * On a page guarded by `OutcomeLeaveService`, the handler must call `allowLeave` before it
   * navigates. Otherwise `leaveConfirm` may redirect if the target is the page that opened this
   * one.
   */
  readonly home = output<void>();
  readonly order = output<void>();
}
