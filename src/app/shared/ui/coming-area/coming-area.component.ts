/*
 * Shows a placeholder page whose heading and title bar both take their text from the route's data.
 * The address decides on the back button: up to two segments there is none, from three on there is
 * one. Both values are read once, when the component is created, and do not follow later changes
 * of the route.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { TitleBarComponent } from '../title-bar/title-bar.component';

/** Stands at the address of an area that is not open yet; the route's data names it. */
@Component({
  selector: 'app-coming-area',
  imports: [IonContent, IonIcon, TitleBarComponent],
  template: `
    <ion-header [barTitle]="title" [noBack]="!hasWayBack" />
    <ion-content>
      <section>
        <ion-icon name="time-outline" aria-hidden="true" />
        <h2>{{ title }}即将开放</h2>
        <p class="mvr-note">我们正在准备这项服务，敬请期待。</p>
      </section>
    </ion-content>
  `,
  styles: `
    section {
      display: flex;
      flex-direction: column;
      align-items: center;
      padding: 28vh 24px 0;
      text-align: center;
    }
    ion-icon {
      padding: 16px;
      border-radius: 50%;
      background: var(--mvr-primary-soft);
      color: var(--mvr-primary-text);
      font-size: 32px;
    }
    h2 {
      margin: 16px 0 4px;
      font-size: 17px;
      font-weight: 600;
    }
    p {
      margin: 0;
      font-size: 13px;
    }
  `,
})
export class ComingAreaComponent {
  /**
   * Without a title in the data, the heading reads "本页即将开放".
   */
  protected readonly title = String(inject(ActivatedRoute).snapshot.data['title'] ?? '本页');

  /** The page of a tab has the tab bar instead. */
  protected readonly hasWayBack = segmentsOf(inject(RouterService).getCurrentUrl()).length > 2;

  constructor() {
    // Registers the icon under the name `time-outline`, which the template uses. Without this the
    // icon would have no image to show.
    addIcons({ timeOutline });
  }
}
