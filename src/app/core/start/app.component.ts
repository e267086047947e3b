import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonApp, IonRouterOutlet } from '@ionic/angular';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `<ion-app><ion-router-outlet /></ion-app>`,
  // Pages below redraw only while the root is checked on every pass.
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class AppComponent {}
