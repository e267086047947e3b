import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-fill-order',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="填写订单" />
    <ion-content />
  `,
})
export class IntHotelFillOrderPage {}
