/*
 * Shows a title above an empty content area. Its `leaveConfirm` returns true at once, without
 * asking the user anything.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-train-pay-order',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="确认支付" />
    <ion-content />
  `,
})
export class TrainPayOrderPage {
  leaveConfirm(): boolean {
    return true;
  }
}
