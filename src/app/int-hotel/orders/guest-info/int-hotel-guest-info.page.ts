/*
 * Shows the name, contact, department, project and approval of one guest. The guest comes in under
 * the key "guest", which must match the parameter name that the order page uses when it opens this
 * page. A plain function turns the guest into groups of labelled facts, and the shared component
 * draws them.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { Fact, FactGroup } from '@app/approval/authorization-details/persons/person-facts';
import {
  PersonFactsComponent,
  injectPersonFacts,
} from '@app/approval/authorization-details/persons/person-facts.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { IntHotelOrderGuest } from '../../order-records';
import { guestNames } from '../guest-names';

function factsOf(guest: IntHotelOrderGuest): FactGroup[] {
  const contact = { label: '联系方式', value: guest.mobile, ciphertext: guest.mobileCiphertext };
  const groups: Fact[][] = [
    [
      { label: '姓名', value: guestNames(guest).join(' ') },
      contact,
      { label: '费用部门', value: guest.belongedDeptName },
      { label: '所属项目', value: guest.projectName },
    ],
    [
      { label: '审批状态', value: guest.approvalStatus, dictionary: 'FlightOrderApprovalStatus' },
      { label: '审批单号', value: guest.approvalNo },
    ],
  ];
  // Empty facts go first, then groups left without facts. A guest with a name but no approval
  // status or number gives one group, not two.
  return groups
    .map(facts => ({ facts: facts.filter(({ value }) => value) }))
    .filter(({ facts }) => facts.length);
}

/** The page with the details of one guest of an order. */
@Component({
  selector: 'app-int-hotel-guest-info',
  imports: [IonContent, PersonFactsComponent, TitleBarComponent],
  template: `
    <ion-header barTitle="入住人详情" />
    <ion-content><app-person-facts [groups]="groups()" /></ion-content>
  `,
})
export class IntHotelGuestInfoPage {
  protected readonly groups = injectPersonFacts('guest', factsOf);
}
