import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { AddressItemComponent } from '@app/people/addresses/address-item/address-item.component';
import { AddressService } from '@app/people/addresses/address.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import type { DeliveryAddress } from '@app/people/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ChosenInvoice } from '../chosen-invoice';
import { InvoiceCardComponent } from '../invoice-card/invoice-card.component';
import { InvoiceService } from '../invoice.service';
import { invoiceOf } from '../title-rules';

/** The headings that the URL can choose. A link could contain any text, so no other heading is shown. */
const titles = ['发票配送', '补开发票'];

/**
 * The page on which the user chooses the address to which the vouchers of an order are sent. If
 * `needInvoiceInfo` is set in the URL, the user also fills in an invoice here. After a failed request, the page
 * opens with the address and the invoice that the user has chosen before.
 */
@Component({
  selector: 'app-invoice-distribution',
  imports: [
    AddressItemComponent,
    InvoiceCardComponent,
    IonButton,
    IonContent,
    IonFooter,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './invoice-distribution.component.html',
  styleUrl: './invoice-distribution.component.scss',
})
export class InvoiceDistributionComponent {
  private readonly logger = getLogger('InvoiceDistributionComponent');
  private readonly addresses = inject(AddressService);
  private readonly delivery = inject(DistributionService);
  private readonly invoices = inject(InvoiceService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  private readonly chosen = new ChosenInvoice();
  private wantedId?: string | null = this.params['addressId'];

  protected readonly title = titles.find(title => title === this.params['title']) ?? titles[0];
  protected readonly needInvoiceInfo = isTrue(this.params['needInvoiceInfo']);
  protected readonly invoice = this.chosen.invoice;
  protected readonly address = signal<DeliveryAddress | undefined>(undefined);

  constructor() {
    this.addresses
      .watchSelect()
      .pipe(takeUntilDestroyed())
      .subscribe(address => {
        if (!address) return;
        this.wantedId = address.id;
        this.address.set(address);
      });
    // Selects the address that the URL names or the user chose, otherwise the default one. If the chosen address
    // has been deleted, the user must choose again.
    this.addresses
      .getAll()
      .pipe(takeUntilDestroyed())
      .subscribe(book =>
        this.address.set(
          this.wantedId
            ? book.find(({ id }) => isSameId(id, this.wantedId))
            : (book.find(({ defaulted }) => defaulted) ?? book.at(0)),
        ),
      );
    this.chosen.set(this.params['invoice']);
    if (this.needInvoiceInfo && !this.invoice()) this.startWithDefault();
  }

  ionViewWillEnter(): void {
    this.addresses.queryAll();
  }

  protected chooseInvoice(): void {
    this.chosen.edit(!this.invoice(), true);
  }

  protected chooseAddress(): void {
    void this.router.push('address', { queryParams: { ignoreId: this.address()?.id ?? '' } });
  }

  protected confirm(): void {
    const address = this.address();
    const invoice = this.needInvoiceInfo ? this.invoice() : undefined;
    if (this.needInvoiceInfo && !invoice) return void this.toast.showToast('请选择发票信息');
    if (!address) return void this.toast.showToast('请选择配送地址');
    this.delivery.addressId = address.id;
    this.delivery.distribution = invoice ? { ...address, invoice: { ...invoice } } : { ...address };
    void this.router.back();
  }

  private startWithDefault(): void {
    this.invoices
      .getAll()
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: page => {
          const title = page?.content?.find(({ defaulted }) => defaulted);
          if (title && !this.invoice()) this.chosen.set(invoiceOf(title));
        },
        error: (error: unknown) => BusinessErrorHandler.handleError(error, 'getAll', this.logger),
      });
  }
}
