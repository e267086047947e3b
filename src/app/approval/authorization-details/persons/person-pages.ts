import { Component, Signal, computed } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { injectRecordParam } from '@app/core/navigation/record-param';
import { FactGroup, flightPassengerFacts, hotelGuestFacts, trainPassengerFacts } from './person-facts';
import { PersonFactsComponent } from './person-facts.component';

const imports = [IonContent, PersonFactsComponent, TitleBarComponent];

function handedFacts<T extends object>(
  name: string,
  factsOf: (person: T) => FactGroup[],
): Signal<FactGroup[]> {
  const record = injectRecordParam<T>(name);
  return computed(() => {
    const person = record();
    return person ? factsOf(person) : [];
  });
}

@Component({
  selector: 'app-passenger-details',
  imports,
  template: `
    <ion-header barTitle="乘客详情" />
    <ion-content><app-person-facts [groups]="groups()" /></ion-content>
  `,
})
export class PassengerDetailsPageComponent {
  protected readonly groups = handedFacts('passenger', flightPassengerFacts);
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
  protected readonly groups = handedFacts('passenger', trainPassengerFacts);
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
  protected readonly groups = handedFacts('guest', hotelGuestFacts);
}
