import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-train-order-operation',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="退票" />
    <ion-content />
  `,
})
export class TrainOpeartionPageComponent {}
