import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-train-order-passenger',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="乘客详情" />
    <ion-content />
  `,
})
export class TrainOrderPassengerPage {}
