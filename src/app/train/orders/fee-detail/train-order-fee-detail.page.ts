import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-train-order-fee-detail',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="费用详情" />
    <ion-content />
  `,
})
export class TrainOrderFeeDetailPage {}
