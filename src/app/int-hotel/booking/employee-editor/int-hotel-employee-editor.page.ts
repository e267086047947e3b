import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-int-hotel-employee-editor',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="编辑入住人" />
    <ion-content />
  `,
})
export class IntHotelEmployeeEditorPage {}
