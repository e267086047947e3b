import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-refund-part-selection',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="修改退订信息" />
    <ion-content />
  `,
})
export class IntHotelRefundPartSelectionPage {}
