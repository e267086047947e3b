/*
 * Loads the whole address book into `book` and draws the rows from it. Selecting an address
 * publishes it through `AddressService` and goes back, while adding and editing open the editor
 * route. The editor reports a change through the service's refresh signal, on which the list loads
 * again. A deletion first removes the row locally and then reloads, so the gateway's answer has
 * the last word.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { isChunkLoadError } from '@app/core/feedback/chunk-load-error';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AddressPipe } from '@app/shared/format/pipes/address.pipe';
import { DeletableRowComponent } from '@app/shared/ui/deletable-row/deletable-row.component';
import { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { AddressItemComponent } from '../address-item/address-item.component';
import { AddressService } from '../address.service';
import type { DeliveryAddress } from '../../records';

/** The user's address book, in which addresses can be selected, added, edited and deleted. */
@Component({
  selector: 'app-address-list',
  imports: [
    DeletableRowComponent,
    AddressItemComponent,
    AddressPipe,
    ErrorStatusComponent,
    IonContent,
    LoadedRecordComponent,
    MovingRowsDirective,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './address-list.component.html',
  styleUrl: './address-list.component.scss',
})
export class AddressListComponent {
  private readonly logger = getLogger('AddressListComponent');
  private readonly addresses = inject(AddressService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);

  protected readonly book = new LoadedRecord(() => this.addresses.getAllAddress());
  /**
   * Empty until the first response has arrived, so the code that filters the rows needs no check
   * for undefined.
   */
  protected readonly addressList = computed(() => this.book.value() ?? []);
  protected readonly deletions = new RowDeletions();

  /**
   * The refresh signal isn't replayed to new subscribers, so the first load has to be started here
   * as well.
   */
  constructor() {
    this.addresses
      .watchRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.book.load());
    this.book.load();
  }

  /**
   * Subscribers of `watchSelect` receive the address synchronously, before the navigation back
   * begins.
   */
  protected select(address: DeliveryAddress): void {
    this.addresses.select(address);
    void this.router.back();
  }

  /**
   * `AddressListModule` declares the `editor` route. `isAdd` makes the editor create an address
   * instead of updating one.
   */
  protected add(): void {
    void this.router.push('editor', { queryParams: { isAdd: true } });
  }

  /**
   * Passes the whole address, from which the editor fills its form without a request of its own.
   */
  protected edit(address: DeliveryAddress): void {
    void this.router.push('editor', { queryParams: { address, isAdd: false } });
  }

  /**
   * An address without an id can't be named in a delete request, so nothing happens for it.
   */
  protected delete({ id }: DeliveryAddress): void {
    if (!id) return;
    // The deletion is registered under the address's id, and the overlay covers the page for as
    // long as the request runs.
    this.loading.cover('正在删除', this.deletions.run(id, this.addresses.delete(id))).subscribe({
      next: isDeleted => {
        void this.toast.showToast(isDeleted ? '删除成功' : '删除失败!');
        // After a refusal the row stays, and the list isn't loaded again.
        if (!isDeleted) return;
        // Removes the row before the list has loaded again: until then, a tap would select the deleted address.
        this.book.show(this.addressList().filter(address => address.id !== id));
        // Replaces the shortened local list by the gateway's. For example, after `b` was deleted
        // from `a, b, c`, the user sees `a, c` at once, and then whatever the gateway returns.
        this.book.load();
      },
      error: (error: Error) => {
        this.logger.warn('delete', error);
        // If the overlay's code didn't load, nothing was sent, and the user has seen a message.
        if (isChunkLoadError(error)) return;
        void this.toast.showToast(`删除失败!${error.message}`);
        // The gateway may have deleted the address although its response was lost.
        this.book.load();
      },
    });
  }
}
