/*
 * Lets the user switch the posted voucher on or off and gathers its delivery data. The switch
 * position lives in `DistributionService`: `ngOnInit` sets it, `toggleChange` changes it, and the
 * template reads it back through `requireReimbursement`. The address stays in the child
 * `AddressInfoComponent` and the invoice in `ChosenInvoice`, until `getDistributionBo` joins the
 * two for its caller.
 */
import {
  Component,
  ElementRef,
  Injector,
  OnInit,
  afterNextRender,
  booleanAttribute,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { AddressInfoComponent } from '@app/people/addresses/address-info/address-info.component';
import { DistributionService } from '@app/people/addresses/distribution.service';
import type { DeliveryRecord } from '@app/people/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { ChosenInvoice } from '../chosen-invoice';

/**
 * The voucher section of a flight booking form. The user chooses whether the voucher is sent by post, to
 * which address, and with which invoice.
 */
@Component({
  selector: 'app-invoice-picker',
  imports: [AddressInfoComponent, CommonInputRowComponent, IonToggle, ThrottleClickDirective],
  template: `
    <div class="line">
      <ion-toggle
        class="mvr-grow"
        justify="space-between"
        [checked]="requireReimbursement"
        (ionChange)="toggleChange($event.detail.checked)"
      >
        报销凭证
      </ion-toggle>
    </div>
    <div #details class="details" [hidden]="!requireReimbursement">
      <app-address-info />
      @if (needInvoiceInfo()) {
        <app-common-input-row title="发票信息" isOther hasArrow (throttleClick)="selectInvoice()">
          @if (invoice(); as held) {
            <div class="middle chosen">
              {{ held.title }}
              <div class="number">{{ held.registrationNo }}</div>
              <div class="number">{{ held.email }}</div>
              <div class="number">{{ held.memo }}</div>
            </div>
          } @else {
            <span class="middle none">{{ isOnBusiness() ? '填写开票信息' : '不开发票' }}</span>
          }
        </app-common-input-row>
      }
    </div>
  `,
  styleUrl: '../invoice-info/invoice-block.scss',
})
export class InvoicePickerComponent implements OnInit {
  readonly isOnBusiness = input(true, { transform: booleanAttribute });
  readonly needInvoiceInfo = input(false, { transform: booleanAttribute });

  private readonly delivery = inject(DistributionService);
  private readonly chosen = new ChosenInvoice();
  private readonly address = viewChild.required(AddressInfoComponent);
  private readonly details = viewChild.required<ElementRef<HTMLElement>>('details');
  /**
   * `afterNextRender` needs an injection context, which an event handler such as `toggleChange`
   * doesn't have.
   */
  private readonly injector = inject(Injector);
  protected readonly invoice = this.chosen.invoice;

  /**
   * Inputs aren't bound yet in the constructor, so the start value waits for this hook. It
   * replaces the value that the service held before. The hook runs once, so a later change of
   * `isOnBusiness` doesn't move the switch.
   */
  ngOnInit(): void {
    this.delivery.requireDistribution = this.isOnBusiness();
  }

  /**
   * A getter instead of a copied field, so that the template sees the current value of the service
   * at each check.
   */
  get requireReimbursement(): boolean {
    return this.delivery.requireDistribution;
  }

  /** Returns the delivery data for the order request: the displayed address and the invoice. */
  getDistributionBo(): DeliveryRecord {
    const address = this.address().addressInfo();
    const invoice = this.invoice();
    // Without an invoice, the second spread adds nothing, so no `invoice` key with the value
    // undefined is created. The copy keeps later changes to the record's own fields away from the
    // held invoice. The switch has no influence on this result; `requireReimbursement` reports it
    // separately.
    return { ...address, ...(invoice && { invoice: { ...invoice } }) };
  }

  protected toggleChange(isWanted: boolean): void {
    this.delivery.requireDistribution = isWanted;
    // Closing needs no scrolling. On opening, the details are still hidden while this handler
    // runs, and a hidden element has no position to scroll to, so the scroll waits for the next
    // render.
    if (!isWanted) return;
    // The switch is at the end of a long form, so the section that it opens must be scrolled into view.
    afterNextRender(
      () => this.details().nativeElement.scrollIntoView({ block: 'nearest', behavior: 'smooth' }),
      { injector: this.injector },
    );
  }

  protected selectInvoice(): void {
    this.chosen.edit();
  }
}
