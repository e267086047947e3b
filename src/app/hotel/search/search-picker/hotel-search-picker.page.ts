import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-hotel-search-picker',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="关键字" />
    <ion-content />
  `,
})
export class HotelSearchPickerPage {}
