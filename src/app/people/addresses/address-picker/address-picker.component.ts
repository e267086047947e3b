/*
 * Offers the addresses in a sheet and sends the user to the editor to add or change one. Whoever
 * opened the sheet gets a tapped address as the window's data. An address saved in the editor
 * takes another way: `AddressService` announces it through `watchSelect`, so a form that opens
 * this sheet should listen there too.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { map } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { AddressItemComponent } from '../address-item/address-item.component';
import { AddressService } from '../address.service';
import type { DeliveryAddress } from '../../records';

/** A sheet in which the user selects a delivery address. It closes with that address, or without data. */
@Component({
  selector: 'app-address-picker',
  imports: [
    SheetHeadComponent,
    AddressItemComponent,
    ErrorStatusComponent,
    IonButton,
    IonSkeletonText,
    LoadedRecordComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './address-picker.component.html',
  styleUrl: './address-picker.component.scss',
  host: { class: 'mvr-sheet' },
})
export class AddressPickerComponent {
  private readonly router = inject(RouterService);
  private readonly addresses = inject(AddressService);
  protected readonly close = injectCloseWindow();

  /**
   * Asks for a single page of up to 100 addresses, and turns a missing page or content into an
   * empty list. `search` also remembers the ids it has seen, which later helps the service to tell
   * a newly created address from the old ones.
   */
  protected readonly book = new LoadedRecord(() =>
    this.addresses.search({ pageSize: 100 }).pipe(map(page => page?.content ?? [])),
  );

  constructor() {
    this.book.loadOnceOpen();
  }

  /**
   * The page that opens the sheet must have an `address-editor` route. The address list uses a
   * different path, `editor`, for the same module.
   */
  protected add(): void {
    void this.router.push('address-editor', { queryParams: { isAdd: true } });
  }

  protected edit(address: DeliveryAddress): void {
    void this.router.push('address-editor', { queryParams: { address, isAdd: false } });
  }
}
