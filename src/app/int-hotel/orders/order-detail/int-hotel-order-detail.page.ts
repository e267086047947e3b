import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-order-detail',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="订单详情" />
    <ion-content />
  `,
})
export class IntHotelOrderDetailPage {}
