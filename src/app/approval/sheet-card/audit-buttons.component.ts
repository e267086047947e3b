import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * The buttons 拒绝 and 同意 on the card of a travel approval or an authorisation. 同意 is highlighted, since
 * it is used most often.
 */
@Component({
  selector: 'app-audit-buttons',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <ion-button
      class="quiet"
      fill="outline"
      color="medium"
      [disabled]="disabled()"
      (throttleClick)="rejected.emit()"
      >拒绝</ion-button
    >
    <ion-button class="loud" fill="outline" [disabled]="disabled()" (throttleClick)="agreed.emit()"
      >同意</ion-button
    >
  `,
  styles: `
    :host {
      position: relative;
      z-index: 1;
      display: flex;
      gap: 8px;
      margin-left: auto;
    }
    ion-button {
      font-size: 15px;
    }
    .quiet {
      width: 76px;
      font-weight: 400;
    }
    .loud {
      --border-width: 0;
      --background: var(--mvr-primary-soft);
      width: 108px;
      font-weight: 600;
    }
  `,
})
export class AuditButtonsComponent {
  readonly disabled = input(false);
  readonly agreed = output<void>();
  readonly rejected = output<void>();
}
