/*
 * Shows a title bar above an empty content area; the class has no state and no logic.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-common-passenger-editor',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="编辑乘机人" />
    <ion-content />
  `,
})
export class CommonPassengerEditorPage {}
