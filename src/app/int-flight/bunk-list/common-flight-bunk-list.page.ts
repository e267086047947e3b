/*
 * Shows a title bar that reads "选择舱位" above a bare content area, and keeps no state or logic.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-common-flight-bunk-list',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="选择舱位" />
    <ion-content />
  `,
})
export class CommonFlightBunkListPage {}
