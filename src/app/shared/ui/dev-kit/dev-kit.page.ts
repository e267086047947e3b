/*
 * Lists the sample pages of the dev kit, with a link to each. The list comes from the route table
 * itself, so a new route with a title appears here without a change to this page.
 */
import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { devKitRoutes } from './dev-kit.routes';

@Component({
  selector: 'app-dev-kit',
  imports: [IonContent, IonHeader, IonItem, IonLabel, IonList, IonTitle, IonToolbar, RouterLink],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>界面组件</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      <ion-list>
        @for (page of pages; track page.path) {
          <ion-item button [routerLink]="['/dev-kit', page.path]">
            <ion-label>{{ page.title }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class DevKitPage {
  /**
   * Routes without a title are left out, as they would give an empty row. A path "x" links to
   * `/dev-kit/x`.
   */
  protected readonly pages = devKitRoutes.filter(route => route.title);
}
