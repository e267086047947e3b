/*
 * Shows a fixed explanation of the hotel star and diamond levels: a title bar above a card with a
 * single entry. The class is empty because the text depends on no input or state.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'hotel-level-description',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="星/钻级说明" />
    <ion-content>
      <ul class="mvr-card">
        <li>酒店钻级根据酒店设施、服务等综合计算得 出，钻级越高代表酒店设施、服务越好。</li>
      </ul>
    </ion-content>
  `,
  styles: `
    ul {
      padding-inline-start: 32px;
      line-height: 1.6;
    }
  `,
})
export class HotelLevelDescriptionComponent {}
