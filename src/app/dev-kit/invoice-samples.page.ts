/*
 * Shows the invoice widgets around one sample order held in a signal. An invoice change reported
 * by `InvoiceService` for this order is merged into it, and both order widgets then draw the new
 * state. `issue` moves that invoice on to the issued state without a server call, and `deliver`
 * opens the distribution page. The data chosen in the picker and the last delivery are printed as
 * JSON below the buttons.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { filter } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { InvoiceInfoComponent } from '@app/invoice/invoice-info/invoice-info.component';
import { InvoicePickerComponent } from '@app/invoice/invoice-picker/invoice-picker.component';
import { InvoiceService } from '@app/invoice/invoice.service';
import { OrderInvoiceDetailComponent } from '@app/invoice/order-invoice/order-invoice-detail.component';
import {
  type InvoicedOrder,
  OrderInvoiceInfoComponent,
} from '@app/invoice/order-invoice/order-invoice-info.component';

/**
 * The toggle sets one signal that feeds both the invoice info and the picker, so the two cannot
 * disagree. The first JSON block calls the picker each time the view is checked, while the second
 * reads a signal.
 */
@Component({
  selector: 'app-invoice-samples',
  imports: [
    InvoiceInfoComponent,
    InvoicePickerComponent,
    IonButton,
    IonContent,
    IonToggle,
    JsonPipe,
    OrderInvoiceDetailComponent,
    OrderInvoiceInfoComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="发票" />
    <ion-content>
      <div class="groups">
        <ion-toggle class="mvr-group" [checked]="true" (ionChange)="isOnBusiness.set($event.detail.checked)">
          因公
        </ion-toggle>
        <app-invoice-info class="mvr-group" [isOnBusiness]="isOnBusiness()" />
        <app-invoice-picker #picker class="mvr-group" [isOnBusiness]="isOnBusiness()" needInvoiceInfo />
      </div>
      <app-order-invoice-info [orderDetail]="order()" />
      <app-order-invoice-detail [invoice]="order().invoice" />
      <div class="groups">
        <ion-button (throttleClick)="issue()">开出发票</ion-button>
        <ion-button (throttleClick)="deliver()">补开发票</ion-button>
        <pre aria-label="预订">{{ picker.getDistributionBo() | json }}</pre>
        <pre aria-label="配送">{{ delivery() | json }}</pre>
      </div>
    </ion-content>
  `,
  styles: `
    .groups {
      padding: var(--mvr-gap);
    }
    pre {
      font-size: 12px;
      white-space: pre-wrap;
    }
  `,
})
export class InvoiceSamplesPage {
  private readonly router = inject(RouterService);

  protected readonly isOnBusiness = signal(true);
  /**
   * Starts without an invoice. The id decides which change events the constructor lets through.
   */
  protected readonly order = signal<InvoicedOrder>({ id: '20001', status: 'Confirmed' });
  /**
   * `toSignal` subscribes at once and ends with the page. The value is `undefined` until the
   * service emits.
   */
  protected readonly delivery = toSignal(inject(DistributionService).watchDistribution());

  constructor() {
    // `takeUntilDestroyed` without an argument needs an injection context, so this subscription
    // has to be set up in the constructor; it ends when the page is destroyed. Changes for other
    // orders are filtered out. A matching change replaces the invoice as a whole and sets the
    // status to `WaitIssue`, even after `issue` has run.
    inject(InvoiceService)
      .watchChange()
      .pipe(
        filter(({ orderId }) => orderId === this.order().id),
        takeUntilDestroyed(),
      )
      .subscribe(invoice =>
        this.order.update(order => ({
          ...order,
          needInvoice: true,
          invoice: { ...invoice, status: 'WaitIssue', canModify: true },
        })),
      );
  }

  protected issue(): void {
    const filePaths = ['assets/imgs/logo.png', 'assets/imgs/rocket.png'];
    // Without an invoice the `&&` leaves the field `undefined`, so pressing the button too early
    // creates no half-filled invoice. Otherwise the status and files are replaced and the rest,
    // such as `canModify`, is kept.
    this.order.update(order => ({
      ...order,
      invoice: order.invoice && { ...order.invoice, status: 'Issued', filePaths },
    }));
  }

  protected deliver(): void {
    void this.router.push('invoice/distribution', {
      queryParams: { title: '补开发票', needInvoiceInfo: true },
    });
  }
}
