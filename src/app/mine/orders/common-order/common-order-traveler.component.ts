import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { injectRecordParam } from '@app/core/navigation/record-param';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { CommonOrderTraveller } from './common-order-records';

/** Shows one traveller of an order for a visa or another product that can't be booked in the app. */
@Component({
  selector: 'app-common-order-traveler',
  imports: [
    AsyncPipe,
    DesensitizationTextComponent,
    DictValuePipe,
    IonContent,
    OrderRowComponent,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="出行人详情" />
    <ion-content>
      @if (traveller(); as person) {
        <section class="mvr-card">
          <app-order-row label="员工姓名">{{ person.travellerName }}</app-order-row>
          <app-order-row label="证件类型">{{ person.docType | dictValue: 'DocType' | async }}</app-order-row>
          <app-order-row label="证件号码">
            <desensitization-text [text]="person.docNo" [cipherText]="person.docNoCiphertext" />
          </app-order-row>
          <app-order-row label="手机号码">
            <desensitization-text [text]="person.mobile" [cipherText]="person.mobileCiphertext" />
          </app-order-row>
          <app-order-row label="联系邮箱">{{ person.email || '--' }}</app-order-row>
        </section>
        <section class="mvr-card">
          <app-order-row label="费用部门">{{ person.belongedDeptName || '--' }}</app-order-row>
          <app-order-row label="所属项目">{{ person.projectName || '--' }}</app-order-row>
        </section>
      }
    </ion-content>
  `,
})
export class CommonOrderTravelerComponent {
  /**
   * The name must equal the query parameter that `openTraveller` sets in CommonOrderDetailPage.
   * The type is stated by this call, so a changed field in CommonOrderTraveller concerns both
   * pages.
   */
  protected readonly traveller = injectRecordParam<CommonOrderTraveller>('traveller');
}
