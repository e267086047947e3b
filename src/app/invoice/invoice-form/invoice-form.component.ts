/*
 * Collects a buyer, an email address and a memo, joins them into one invoice, hands it to
 * `InvoiceService` and goes back. The buyer comes from the invoice in the query params, from the
 * default title or from a title that the user selects after `chooseTitle`; these sources write the
 * `buyer` signal, while email and memo live in the form. `isChoosing` gates the selections that
 * arrive through the shared service. `confirm` reads the form and the buyer, and stops at the
 * first one that isn't ready.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { filter } from 'rxjs';
import { AppRegex } from '@app/core/constants';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { required } from '@app/shared/format/forms/blanks';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { listErrorTexts } from '@app/shared/format/forms/error-texts';
import { injectFormView } from '@app/shared/ui/form-view';
import { InvoiceCardComponent } from '../invoice-card/invoice-card.component';
import { InvoiceChoose } from '../invoice-choose/invoice-choose.component';
import { InvoiceNoticeComponent } from '../invoice-notice/invoice-notice.component';
import { InvoiceService } from '../invoice.service';
import type { InvoiceTitle, OrderInvoice } from '../records';
import { defaultTitle, invoiceOf } from '../title-rules';

/**
 * Builds a new control at each call, because email and memo must not share one. `nonNullable`
 * makes a reset return to '' instead of null.
 */
const text = () => new FormControl('', { nonNullable: true });

/** The invoice form of a booking or an order. It returns the invoice through `InvoiceService.change`. */
@Component({
  selector: 'app-invoice',
  imports: [
    CommonInputRowComponent,
    InvoiceCardComponent,
    InvoiceNoticeComponent,
    IonButton,
    IonContent,
    IonFooter,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './invoice-form.component.html',
  styleUrl: './invoice-form.component.scss',
})
export class InvoicePageComponent {
  private readonly logger = getLogger('InvoicePageComponent');
  private readonly invoices = inject(InvoiceService);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  private readonly toast = inject(ToastService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  /**
   * Stays undefined when the page opens without an invoice. `confirm` then adds no order id to the
   * result.
   */
  private readonly orderId?: string;
  /**
   * Whether the user is choosing an invoice title for this form. Otherwise a chosen title belongs to another
   * open form, and this one ignores it.
   */
  private isChoosing = false;

  protected readonly buyer = signal<InvoiceTitle | OrderInvoice | undefined>(undefined);
  protected readonly isEmailOptional = isTrue(this.params['hideEmail']);
  protected readonly form = new FormGroup({ email: text(), memo: text() });
  protected readonly errorTexts = listErrorTexts;

  constructor() {
    const { email } = this.form.controls;
    // `Validators.pattern` accepts an empty value, so an optional email may stay blank, but one
    // that is filled in must match.
    email.addValidators(Validators.pattern(AppRegex.email));
    if (!this.isEmailOptional) email.addValidators(required);
    // Adding validators doesn't run them. Without this call, the empty control would keep the
    // valid status from its creation, and `confirm` could accept a blank email although it is
    // required.
    email.updateValueAndValidity();
    injectFormView(this.form);
    this.invoices
      .watchSelect()
      .pipe(
        filter(() => this.isChoosing),
        takeUntilDestroyed(),
      )
      .subscribe(title => this.buyer.set(title));

    // The value is used as an object and isn't parsed from text, so the caller must pass the
    // object itself as the query param.
    const invoice: Partial<OrderInvoice> | undefined = this.params['invoice'];
    if (!invoice) {
      this.startWithDefault();
      return;
    }
    this.orderId = invoice.orderId;
    // `patchValue` skips keys that have no control, such as `title`, and leaves a control alone if
    // its key is absent. An invoice with only an order id therefore keeps email and memo at ''.
    this.form.patchValue(invoice);
    // If the order has no invoice yet, `invoice` contains only the order's id.
    if (invoice.title) this.buyer.set(invoice as OrderInvoice);
  }

  /**
   * Ionic runs this hook before each entry to the page, including a return from a page opened on
   * top of it. From then on, a title selected elsewhere can't replace the buyer of this form.
   */
  ionViewWillEnter(): void {
    this.isChoosing = false;
  }

  protected async chooseTitle(): Promise<void> {
    // Must be set before the window opens, because the subscription in the constructor drops
    // selections while this is false. It isn't reset when the window closes: the edit page, for
    // example, calls `select` for a newly added title just before it leaves, and that selection
    // must still arrive here.
    this.isChoosing = true;
    await this.windows.show(
      {
        component: InvoiceChoose,
        componentProps: { selectedInvoiceId: this.buyer()?.id },
        cssClass: 'modal-bottom',
      },
      false,
    );
  }

  /**
   * Checks the form before the buyer. If both are incomplete, the user first sees the field
   * errors, and the toast appears only on a later tap with a valid form.
   */
  protected confirm(): void {
    const buyer = this.buyer();
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
    } else if (!buyer) {
      void this.toast.showToast('请选择发票抬头');
    } else {
      const { email, memo } = this.form.getRawValue();
      const invoice = invoiceOf(buyer, email, memo);
      // The order id is spread in last, so it wins over an `orderId` already in `invoice`. An
      // empty string counts as no order id and isn't added.
      this.invoices.change(this.orderId ? { ...invoice, orderId: this.orderId } : invoice);
      void this.router.back();
    }
  }

  /**
   * Runs only if the page got no invoice at all. An invoice that holds just an order id doesn't
   * lead here, so that form starts without a buyer and the user must pick one.
   */
  private startWithDefault(): void {
    this.invoices
      .getAll()
      .pipe(takeUntilDestroyed())
      .subscribe({
        // Selects the default invoice title, unless the user has chosen another while the list was loading.
        next: page => this.buyer.update(buyer => buyer ?? defaultTitle(page?.content ?? [])),
        error: (error: unknown) => BusinessErrorHandler.handleError(error, 'getAll', this.logger),
      });
  }
}
