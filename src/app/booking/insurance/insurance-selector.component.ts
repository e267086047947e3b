import { AsyncPipe } from '@angular/common';
import { Component, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

export interface InsuranceOption {
  code: string;
  /** Price for one traveller. The gateway sends a number or text. */
  price: number | string;
  /**
   * The dictionary "InsuranceType" contains the insurance's name under this code. If the gateway has sent no
   * such code, the app requests it separately and then looks up the name.
   */
  insuranceType?: string;
  description?: string;
}

/** The list of insurances. After a tap, `changeCheck` emits the new selection; the parent sets `selected`. */
@Component({
  selector: 'app-insurance-selector',
  imports: [YuanPipe, AsyncPipe, DictValuePipe, InsuranceTypeNamePipe, IonCheckbox, ThrottleClickDirective],
  template: `
    @for (product of shown(); track product.code) {
      @let name =
        (product.insuranceType
          ? (product.insuranceType | dictValue: 'InsuranceType')
          : (product.code | insuranceTypeName)
        ) | async;
      <div class="product">
        @if (canEdit()) {
          <ion-checkbox
            [attr.aria-label]="name"
            [checked]="isSelected(product)"
            (ionChange)="toggle(product, $event.detail.checked)"
          />
        }
        <button
          class="mvr-plain-button"
          type="button"
          (throttleClick)="hasPages() ? openPage.emit(product) : showDesc(product, name || undefined)"
        >
          <span class="mvr-grow">
            <!-- The blank keeps the name's line free while the name is loading. -->
            {{ name || '\\u00a0' }}
          </span>
          <span class="price">
            <span class="mvr-price">{{ product.price || 0 | yuan }}</span>
            x{{ count() }}份
          </span>
          <img src="assets/icon/common/right-arrow.png" alt="查看说明" />
          @if (hasPages() && product.description) {
            <span class="mvr-note">{{ product.description }}</span>
          }
        </button>
      </div>
    }
  `,
  styles: `
    .product {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 48px;
    }
    .product + .product {
      border-top: 1px solid var(--mvr-line);
    }
    ion-checkbox {
      position: relative;
      isolation: isolate;
    }
    // Enlarges the area to tap beyond the circle.
    ion-checkbox::after {
      position: absolute;
      z-index: -1;
      inset: -14px -12px -14px -16px;
      content: '';
    }
    button {
      display: flex;
      flex: 1;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 8px;
      min-width: 0;
      padding: 8px 0;
      font-size: 15px;
    }
    .mvr-note {
      flex-basis: 100%;
    }
    .price {
      flex: none;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
  host: {
    class: 'mvr-card',
    style: 'padding-block: 4px',
    '[style.display]': "shown().length ? 'block' : 'none'",
  },
})
export class InsuranceSelectorComponent<Product extends InsuranceOption> {
  readonly insurances = input<readonly Product[]>([]);
  readonly selected = input<readonly Product[]>([]);
  readonly canEdit = input(true);
  /** Number of travellers. Each gets one policy of each chosen insurance. */
  readonly count = input(0);
  /**
   * True if the parent has a page with the details of an insurance: a tap on an insurance then emits
   * `openPage`. Otherwise a tap shows the description in an alert.
   */
  readonly hasPages = input(false, { transform: booleanAttribute });
  readonly openPage = output<Product>();
  /** Emits all chosen insurances each time the user selects or deselects one. */
  readonly changeCheck = output<Product[]>();

  /** Read-only forms list just the insurances that will be bought. */
  protected readonly shown = computed(() => (this.canEdit() ? this.insurances() : this.selected()));
  private readonly windows = inject(AlertWindowService);

  protected isSelected({ code }: Product): boolean {
    return this.selected().some(product => product.code === code);
  }

  protected toggle(product: Product, isWanted: boolean): void {
    if (isWanted === this.isSelected(product)) return;
    this.changeCheck.emit(
      this.insurances().filter(other => (other.code === product.code ? isWanted : this.isSelected(other))),
    );
  }

  protected showDesc({ description }: Product, title?: string): void {
    this.windows.alert({ title, message: escapeHtml(description ?? '') }).subscribe();
  }
}
