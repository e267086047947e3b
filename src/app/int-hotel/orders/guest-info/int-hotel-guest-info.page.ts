import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-guest-info',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="入住人详情" />
    <ion-content />
  `,
})
export class IntHotelGuestInfoPage {}
