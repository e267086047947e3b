/*
 * Shows a title bar above an empty content area; the page takes no inputs and holds no state.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-room',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="间数及每间入住人数选择" />
    <ion-content />
  `,
})
export class IntHotelRoomPage {}
