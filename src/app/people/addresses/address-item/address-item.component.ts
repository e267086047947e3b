import { Component, booleanAttribute, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AddressPipe } from '@app/shared/format/pipes/address.pipe';
import type { DeliveryAddress } from '../../records';

/**
 * Shows a delivery address as a list row. A tap on its edit button emits `edit`. If a tap on the rest of the
 * row should select the address, the page must listen for clicks on `<app-address-item>` itself.
 */
@Component({
  selector: 'app-address-item',
  imports: [AddressPipe, ThrottleClickDirective],
  template: `
    @if (address(); as shown) {
      <div class="body">
        <div class="who">
          <span class="name">{{ shown.consignee }}</span>
          <span class="mobile mvr-nowrap">{{ shown.mobile }}</span>
        </div>
        <div class="where">
          @if (shown.defaulted) {
            <span class="mvr-tag">默认</span>
          }
          {{ shown | address }}
        </div>
      </div>
      @if (canEdit()) {
        <button
          type="button"
          class="mvr-edit"
          [attr.aria-label]="'编辑' + shown.consignee"
          (throttleClick)="edit.emit(shown)"
        ></button>
      }
    }
  `,
  styleUrl: './address-item.component.scss',
})
export class AddressItemComponent {
  readonly address = input<DeliveryAddress | null>();
  readonly canEdit = input(true, { transform: booleanAttribute });
  readonly edit = output<DeliveryAddress>();
}
