/*
 * Keeps three lists behind three tabs, each in an InfoSection of its own that loads, deletes and
 * reloads its rows. The shared state is `infoType`: `choose` sets it, and from it follow the
 * section on show and the editor that `add` opens. Editors on other pages hand nothing back; their
 * changes arrive through the `changes` stream of the section concerned.
 */
import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { map, merge } from 'rxjs';
import { isEmptyAnswer } from '@app/core/http/envelope';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { InvoiceItemComponent } from '@app/invoice/invoice-item/invoice-item.component';
import { InvoiceService } from '@app/invoice/invoice.service';
import type { InvoiceTitle } from '@app/invoice/records';
import { AddressItemComponent } from '@app/people/addresses/address-item/address-item.component';
import { AddressService } from '@app/people/addresses/address.service';
import type { DeliveryAddress, FrequentTraveller } from '@app/people/records';
import { TravellerItemComponent } from '@app/people/travellers/traveller-item/traveller-item.component';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AddressPipe } from '@app/shared/format/pipes/address.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { DeletableRowComponent } from '@app/shared/ui/deletable-row/deletable-row.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { GrowingRowsComponent } from '@app/shared/ui/growing-rows/growing-rows.component';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { GeneralInfoTabs, GeneralInfoType } from './general-info-tabs';
import { InfoSection } from './info-section';

/** The records that the user keeps for bookings: travellers, addresses, invoice titles. */
@Component({
  selector: 'app-general-info',
  imports: [
    DeletableRowComponent,
    AddressItemComponent,
    AddressPipe,
    ErrorStatusComponent,
    GrowingRowsComponent,
    InvoiceItemComponent,
    IonContent,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    LoadedRecordComponent,
    NamePipe,
    ThrottleClickDirective,
    TitleBarComponent,
    TravellerItemComponent,
  ],
  templateUrl: './general-info.page.html',
  styleUrl: './general-info.page.scss',
})
export class GeneralInfoPage {
  private readonly router = inject(RouterService);
  private readonly travellerService = inject(TravellerService);
  private readonly addressService = inject(AddressService);
  private readonly invoiceService = inject(InvoiceService);

  protected readonly tabs = GeneralInfoTabs;
  protected readonly infoType = signal<GeneralInfoType>('traveller');
  /**
   * The sections are created in field initializers because InfoSection calls `inject` and
   * `takeUntilDestroyed`, which need an injection context. `changes` is read at once, unlike the
   * two functions, so the service fields must stay above the sections.
   */
  protected readonly travellers = new InfoSection<FrequentTraveller>({
    // An answer without content becomes an empty array. With undefined instead, `isEmpty` of the
    // section would stay false and the page couldn't tell that there are no travellers.
    load: () => this.travellerService.getAll().pipe(map(answer => answer?.content ?? [])),
    // InfoSection expects a boolean: true takes the row out of the list, false shows the failure
    // toast. `isEmptyAnswer` makes that boolean from the answer; `addressService.delete` below is
    // passed on without such a step.
    remove: id => this.travellerService.deleteFrequentTraveller(id).pipe(map(isEmptyAnswer)),
    changes: this.travellerService.updateTravller$,
  });
  protected readonly addresses = new InfoSection<DeliveryAddress>({
    load: () => this.addressService.getAllAddress(),
    remove: id => this.addressService.delete(id),
    changes: this.addressService.watchRefresh(),
  });
  /**
   * Either of the two streams of the invoice service must reload this list, so they are merged
   * into the one `changes` that a section listens to.
   */
  protected readonly invoices = new InfoSection<InvoiceTitle>({
    load: () => this.invoiceService.getAll().pipe(map(page => page?.content ?? [])),
    remove: id => this.invoiceService.delete(id).pipe(map(isEmptyAnswer)),
    changes: merge(this.invoiceService.watchSelect(), this.invoiceService.watchUpdate()),
  });
  /**
   * Looked up by tab type, as `editors` is. A new type needs an entry in both and in
   * GeneralInfoTabs.
   */
  private readonly sections = {
    traveller: this.travellers,
    address: this.addresses,
    invoice: this.invoices,
  };
  private readonly editors = {
    traveller: { path: 'traveller-editor', queryParams: { isAdd: true } },
    address: { path: 'address', queryParams: { isAdd: true } },
    invoice: { path: 'invoice', queryParams: { mode: 'add' } },
  };
  protected readonly section = computed(() => this.sections[this.infoType()]);

  constructor() {
    // Begin and end must carry the same page name. They follow the creation and destruction of the
    // component, not `ionViewWillEnter`, which Ionic also runs when the user comes back to a page
    // that was kept.
    Analytics.trackPageBegin('GenaralPage');
    inject(DestroyRef).onDestroy(() => Analytics.trackPageEnd('GenaralPage'));
  }

  /**
   * Queries only the travellers, the tab shown first; the other lists load when `choose` selects
   * them or their `changes` emits. If a change has already started a load, `query` doesn't start a
   * second one.
   */
  ionViewWillEnter(): void {
    this.travellers.query();
  }

  /**
   * Takes an unknown value and ignores what is no tab type or is already chosen. From 'traveller',
   * choosing 'address' sends CommonAddress and loads the addresses; choosing 'address' again does
   * neither.
   */
  protected choose(type: unknown): void {
    const tab = this.tabs.find(candidate => candidate.type === type);
    if (!tab || type === this.infoType()) return;
    this.infoType.set(tab.type);
    Analytics.trackEvent(tab.event);
    // Must come after `infoType.set`, because `section` is computed from it and would otherwise
    // still be the list of the previous tab.
    this.section().query();
  }

  protected add(): void {
    const { path, queryParams } = this.editors[this.infoType()];
    void this.router.push(path, { queryParams });
  }

  protected editTraveller({ id }: FrequentTraveller): void {
    void this.router.push('traveller-editor', { queryParams: { id, isAdd: false } });
  }

  /**
   * Passes the whole address to its editor, whereas `editTraveller` passes just the id.
   */
  protected editAddress(address: DeliveryAddress): void {
    void this.router.push('address', { queryParams: { address, isAdd: false } });
  }
}
