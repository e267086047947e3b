import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-hotel-side-selector',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="地铁" />
    <ion-content />
  `,
})
export class HotelSideSelectorPage {}
