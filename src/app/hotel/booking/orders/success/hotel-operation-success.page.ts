import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-hotel-operation-success',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="提交成功" />
    <ion-content />
  `,
})
export class HotelOperationSuccessPage {}
