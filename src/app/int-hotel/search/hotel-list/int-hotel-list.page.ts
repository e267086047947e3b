import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-list',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="酒店列表" />
    <ion-content />
  `,
})
export class IntHotelListPage {}
