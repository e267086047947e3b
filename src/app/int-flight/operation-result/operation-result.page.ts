import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-operation-result',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="订单支付" />
    <ion-content />
  `,
})
export class OperationResultPage {}
