import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-refund-confirm',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="确认退订" />
    <ion-content />
  `,
})
export class IntHotelRefundConfirmPage {}
