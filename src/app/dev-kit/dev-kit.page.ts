/*
 * Lists the sample pages as links, taken from the routes themselves, so a new route appears here
 * as soon as it has a title.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { devKitRoutes } from './dev-kit.routes';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

/**
 * The links are built by hand for hash-based addresses below `dev-kit`, so they depend on that
 * mount path. Tracking by path needs a different path for each listed route.
 */
@Component({
  selector: 'app-dev-kit',
  imports: [IonContent, IonItem, IonLabel, IonList, TitleBarComponent],
  template: `
    <ion-header barTitle="界面组件" noBack />
    <ion-content>
      <ion-list>
        @for (page of pages; track page.path) {
          <ion-item button [href]="'#/dev-kit/' + page.path">
            <ion-label>{{ page.title }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class DevKitPage {
  protected readonly pages = devKitRoutes.filter(route => route.title);
}
