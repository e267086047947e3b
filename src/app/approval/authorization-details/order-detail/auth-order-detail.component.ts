/*
 * Shows the people, insurances and contact of an order and opens the detail pages for them. The
 * product type decides twice: it picks the mapping that builds the shown details, and the page
 * that a person leads to. The detail pages receive whole records through the query parameters.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForwardOutline } from 'ionicons/icons';
import type { BizType } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DocNoPipe } from '@app/shared/format/pipes/doc-no.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { ProductOrder, orderDetailInfo } from './order-detail-info';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/**
 * Each page must be a path in the routes of the authorisation details module. The parameter is the
 * name under which the person's record is handed over, so the page that opens has to read the same
 * name.
 */
const personPages: Record<string, [page: string, parameter: string] | undefined> = {
  Flight: ['flight-passenger-detail', 'passenger'],
  Hotel: ['hotel-passenger-detail', 'guest'],
  Train: ['train-passenger-detail', 'passenger'],
};

/** The travellers, insurances and contact of an order that needs an authorisation. */
@Component({
  selector: 'app-auth-order-detail',
  imports: [
    YuanPipe,
    AsyncPipe,
    DesensitizationTextComponent,
    DictValuePipe,
    DocNoPipe,
    FormatDatePipe,
    InsuranceTypeNamePipe,
    IonIcon,
    ThrottleClickDirective,
  ],
  templateUrl: './auth-order-detail.component.html',
  styleUrl: './auth-order-detail.component.scss',
})
export class AuthOrderDetailComponent {
  private readonly router = inject(RouterService);
  readonly orderDetail = input.required<ProductOrder>();
  readonly bizType = input.required<BizType>();

  protected readonly detailInfo = computed(() => orderDetailInfo(this.orderDetail(), this.bizType()));
  protected readonly showPersonDetail = signal(false);

  constructor() {
    addIcons({ chevronForwardOutline });
  }

  protected goToPersonDetailPage(person: object): void {
    // A product without an entry falls back to an empty array. Page and parameter are then both
    // undefined, and the tap does nothing.
    const [page, parameter] = personPages[this.bizType()] ?? [];
    if (page && parameter) void this.router.push(page, { queryParams: { [parameter]: person } });
  }

  protected goToInsuranceDetailPage(): void {
    // Passes the whole order, not one insurance, because the insurance page combines the
    // passengers, their tickets and the routes. That page reads the record under the name "order".
    void this.router.push('flight-insurance-detail', { queryParams: { order: this.orderDetail() } });
  }
}
