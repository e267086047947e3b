/*
 * Shows the details of a flight passenger, a train passenger or a hotel guest on three pages with
 * the same layout. The pages differ in their title, in the key they pass to injectPersonFacts and
 * in the function that turns the record into groups of facts. Each calls injectPersonFacts in a
 * field initialiser, where Angular allows injection, and its template reads the groups and hands
 * them to PersonFactsComponent.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { flightPassengerFacts, hotelGuestFacts, trainPassengerFacts } from './person-facts';
import { PersonFactsComponent, injectPersonFacts } from './person-facts.component';

const imports = [IonContent, PersonFactsComponent, TitleBarComponent];

@Component({
  selector: 'app-passenger-details',
  imports,
  template: `
    <ion-header barTitle="乘客详情" />
    <ion-content><app-person-facts [groups]="groups()" /></ion-content>
  `,
})
export class PassengerDetailsPageComponent {
  protected readonly groups = injectPersonFacts('passenger', flightPassengerFacts);
}

@Component({
  selector: 'app-train-passenger',
  imports,
  template: `
    <ion-header barTitle="乘车人详情" />
    <ion-content><app-person-facts [groups]="groups()" /></ion-content>
  `,
})
export class TrainPassengerPageComponent {
  protected readonly groups = injectPersonFacts('passenger', trainPassengerFacts);
}

@Component({
  selector: 'app-hotel-guest-info',
  imports,
  template: `
    <ion-header barTitle="入住人详情" />
    <ion-content><app-person-facts [groups]="groups()" /></ion-content>
  `,
})
export class HotelGuestInfoPageComponent {
  protected readonly groups = injectPersonFacts('guest', hotelGuestFacts);
}
