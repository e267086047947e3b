import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

/** The booking of the room that was chosen. */
@Component({
  selector: 'app-int-hotel-fill-order',
  imports: [ErrorStatusComponent, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="国际酒店预订" />
    <ion-content><app-error-status identity="loading" /></ion-content>
  `,
})
export class IntHotelFillOrderPage {}
