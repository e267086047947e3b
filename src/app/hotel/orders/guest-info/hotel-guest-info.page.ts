/*
 * Shows the facts of the guest that `HotelDetailService` holds. The guest comes from that service
 * and not from the URL, so it must be set before the page is created.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PersonFactsComponent } from '@app/approval/authorization-details/persons/person-facts.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelDetailService } from '../hotel-detail.service';
import { orderGuestFacts } from './guest-facts';

/** The page of one guest, opened from the order detail page. */
@Component({
  selector: 'app-hotel-guest-info',
  imports: [IonContent, PersonFactsComponent, TitleBarComponent],
  template: `
    <ion-header barTitle="查看入住人详情" />
    <ion-content><app-person-facts [groups]="groups" /></ion-content>
  `,
})
export class HotelGuestInfoPage {
  /**
   * Read once, when the page is created. After a reload of the app it is undefined, and the page
   * shows no groups.
   */
  private readonly guest = inject(HotelDetailService).guest;
  protected readonly groups = this.guest ? orderGuestFacts(this.guest) : [];
}
