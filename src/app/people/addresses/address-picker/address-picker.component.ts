import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Subject, catchError, delay, of, startWith, switchMap } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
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
    ThrottleClickDirective,
  ],
  templateUrl: './address-picker.component.html',
  styleUrl: './address-picker.component.scss',
  host: { class: 'mvr-sheet' },
})
export class AddressPickerComponent {
  private readonly logger = getLogger('AddressPickerComponent');
  private readonly router = inject(RouterService);
  private readonly addresses = inject(AddressService);
  protected readonly close = injectCloseWindow();

  protected readonly addressList = signal<readonly DeliveryAddress[]>([]);
  protected readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  protected readonly retries = new Subject<void>();

  constructor() {
    this.retries
      .pipe(
        startWith(undefined),
        // Loads the addresses after the opening animation, which would stutter otherwise.
        delay(500),
        switchMap(() => this.addresses.search({ pageSize: 100 }).pipe(catchError(error => this.fail(error)))),
        takeUntilDestroyed(),
      )
      .subscribe(page => {
        this.addressList.set(page?.content ?? []);
        this.state.set(page === undefined ? 'failed' : 'loaded');
      });
  }

  protected retry(): void {
    this.state.set('loading');
    this.retries.next();
  }

  protected add(): void {
    void this.router.push('address-editor', { queryParams: { isAdd: true } });
  }

  protected edit(address: DeliveryAddress): void {
    void this.router.push('address-editor', { queryParams: { address, isAdd: false } });
  }

  private fail(error: unknown) {
    BusinessErrorHandler.handleError(error, 'getAllAddress', this.logger);
    return of(undefined);
  }
}
