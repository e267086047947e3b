import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-train-reservation-notice',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="预订须知" />
    <ion-content />
  `,
})
export class TrainReservationNoticePage {}
