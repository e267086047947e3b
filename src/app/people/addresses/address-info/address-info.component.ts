/*
 * Keeps the chosen address of a booking form and passes it on to `DistributionService`. An address
 * arrives in two ways: as the result of the picker that `pick` opens, or through
 * `AddressService.watchSelect`, when the address list selects one or the editor has saved one.
 * Both end in `take`, so the row and the delivery data change together.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AddressPipe } from '@app/shared/format/pipes/address.pipe';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { AddressPickerComponent } from '../address-picker/address-picker.component';
import { AddressService } from '../address.service';
import { DistributionService } from '../distribution.service';
import type { DeliveryAddress } from '../../records';

/**
 * The row of a booking form that shows where reimbursement vouchers are sent. A tap opens the list of
 * addresses.
 */
@Component({
  selector: 'app-address-info',
  imports: [AddressPipe, CommonInputRowComponent, ThrottleClickDirective],
  template: `
    <app-common-input-row title="配送地址" isOther hasArrow (throttleClick)="pick()">
      @if (addressInfo(); as chosen) {
        <div class="middle chosen">
          {{ chosen.consignee }} {{ chosen.mobile }}
          <div class="where">{{ chosen | address }}</div>
        </div>
      } @else {
        <span class="middle none">请选择邮寄地址</span>
      }
    </app-common-input-row>
  `,
  styles: `
    :host {
      display: block;
    }
    .chosen {
      padding: 10px 0;
    }
    .where {
      margin-top: 2px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    .none {
      color: var(--mvr-primary-text);
    }
  `,
})
export class AddressInfoComponent {
  private readonly windows = inject(PopWindowService);
  private readonly delivery = inject(DistributionService);

  /**
   * While this is undefined, the row shows the prompt to choose an address.
   */
  readonly addressInfo = signal<DeliveryAddress | undefined>(undefined);

  /**
   * The service's selections aren't replayed: the row receives just those made while it exists. An
   * undefined selection, for example when a saved address isn't found in the book, clears the row.
   */
  constructor() {
    inject(AddressService)
      .watchSelect()
      .pipe(takeUntilDestroyed())
      .subscribe(address => this.take(address));
  }

  protected async pick(): Promise<void> {
    const { data } = await this.windows.show<DeliveryAddress>({ component: AddressPickerComponent }, false);
    // If the user closed the picker without a choice, the row keeps its address.
    if (data) this.take(data);
  }

  /**
   * Stores a shallow copy, so that setting a field of `distribution` doesn't change the address
   * that the row shows. For an undefined address the copy is an empty object, not undefined.
   */
  private take(address: DeliveryAddress | undefined): void {
    this.addressInfo.set(address);
    this.delivery.distribution = { ...address };
  }
}
