/*
 * Shows a numbered step that can open the next step or end the whole flow. Each step is another
 * instance of the same page, which gets its number as an input.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalController } from '@ionic/angular/modal-controller';
import { NavService } from '@app/core/navigation/nav.service';

/** A page of a flow inside a window: it can push the next one. */
@Component({
  selector: 'app-flow-sample',
  imports: [IonButton, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar
        ><ion-title>第{{ step() }}步</ion-title></ion-toolbar
      >
    </ion-header>
    <ion-content class="ion-padding">
      <ion-button expand="block" (click)="next()">下一步</ion-button>
      <ion-button expand="block" fill="clear" (click)="modals.dismiss({ step: step() })">完成</ion-button>
    </ion-content>
  `,
})
export class FlowSamplePage {
  readonly step = input(1);
  protected readonly modals = inject(ModalController);
  private readonly nav = inject(NavService);

  protected next(): void {
    // Starting from the default 1, two taps on 下一步 lead to step 3. A tap on 完成 there closes the
    // window with `{ step: 3 }` as its data.
    this.nav.push(this.nav.nav, FlowSamplePage, { step: this.step() + 1 });
  }
}
