import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-train-account-login',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="登录 12306 账号" />
    <ion-content />
  `,
})
export class TrainAccountLoginPage {}
