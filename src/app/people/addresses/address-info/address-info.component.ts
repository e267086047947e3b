import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AddressPipe } from '@app/shared/format/pipes/address.pipe';
import { AddressPickerComponent } from '../address-picker/address-picker.component';
import { AddressService } from '../address.service';
import { DistributionService } from '../distribution.service';
import type { DeliveryAddress } from '../../records';

/** The row of a booking form that says where its vouchers go. */
@Component({
  selector: 'app-address-info',
  imports: [AddressPipe, ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-tap" (throttleClick)="pick()">
      <span class="label">配送地址</span>
      <span class="mvr-grow">
        @if (addressInfo(); as chosen) {
          <span class="who">{{ chosen.consignee }} {{ chosen.mobile }}</span>
          <span class="where">{{ chosen | address }}</span>
        } @else {
          <span class="none">请选择邮寄地址</span>
        }
      </span>
      <img src="assets/icon/common/right-arrow.svg" alt="" />
    </button>
  `,
  styles: `
    :host {
      display: block;
      background: var(--mvr-card);
    }
    button {
      display: flex;
      align-items: center;
      width: 100%;
      min-height: 48px;
      padding: 10px 16px;
      font-size: 15px;
    }
    .label {
      flex: none;
      width: calc(100% * 3.5 / 12);
      color: var(--mvr-text-2);
    }
    .who,
    .where {
      display: block;
      overflow-wrap: anywhere;
    }
    .where {
      margin-top: 2px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    .none {
      color: var(--mvr-primary-text);
    }
    img {
      flex: none;
      width: 16px;
      height: 16px;
      margin-left: 8px;
    }
  `,
})
export class AddressInfoComponent {
  private readonly windows = inject(PopWindowService);
  private readonly delivery = inject(DistributionService);

  readonly addressInfo = signal<DeliveryAddress | undefined>(undefined);

  constructor() {
    inject(AddressService)
      .watchSelect()
      .pipe(takeUntilDestroyed())
      .subscribe(address => this.take(address));
  }

  protected async pick(): Promise<void> {
    const { data } = await this.windows.show<DeliveryAddress>({ component: AddressPickerComponent }, false);
    // Who closes the window, or goes on to the editor, keeps the address chosen before.
    if (data) this.take(data);
  }

  private take(address: DeliveryAddress | undefined): void {
    this.addressInfo.set(address);
    this.delivery.distribution = { ...address };
  }
}
