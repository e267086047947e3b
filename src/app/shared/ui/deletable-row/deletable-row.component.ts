import { Component, ElementRef, booleanAttribute, inject, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { AlertService } from '@app/core/feedback/alert.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * Some users tap "删除" twice. For this time after the first tap, all rows ignore taps, so that the second one
 * doesn't open the next row, which has moved up.
 */
const doubleTapMs = 700;
let deletedAt = -Infinity;

/**
 * A list row with a delete button, which appears when the user slides the row to the left. Keyboard and
 * screen reader users can't slide, so they get a separate button after the row.
 */
@Component({
  selector: 'app-deletable-row',
  imports: [IonItem, IonItemOption, IonItemOptions, IonItemSliding, ThrottleClickDirective],
  template: `
    <ion-item-sliding [disabled]="isLocked()">
      <ion-item lines="full">
        <div class="mvr-grow"><ng-content /></div>
      </ion-item>
      <ion-item-options side="end">
        <ion-item-option color="danger" (throttleClick)="remove()">
          <img slot="top" src="assets/icon/common/delete.svg" alt="" />删除
        </ion-item-option>
      </ion-item-options>
    </ion-item-sliding>
    @if (!isLocked()) {
      <button
        type="button"
        class="mvr-visually-hidden"
        [attr.aria-label]="'删除' + name()"
        (throttleClick)="ask()"
      >
        <img src="assets/icon/common/delete.svg" alt="" />
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    button:focus-visible {
      z-index: 1;
      inset: 0 0 0 auto;
      width: 56px;
      height: auto;
      border: 0;
      background: var(--ion-color-danger);
      clip-path: none;
    }
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
    img {
      width: 20px;
      height: 20px;
    }
  `,
})
export class DeletableRowComponent {
  /** The name of the row's record. The delete button and the confirmation message contain it. */
  readonly name = input.required<string | null | undefined>();
  readonly isLocked = input(false, { transform: booleanAttribute });
  /** Set if the page itself asks the user to confirm the deletion. The row then doesn't ask. */
  readonly skipConfirm = input(false, { transform: booleanAttribute });
  readonly delete = output<void>();
  private readonly alert = inject(AlertService);

  constructor() {
    // Ignore the second tap of a double tap on the delete button. By then the next row has moved to the place
    // of the deleted one, and the tap would open it.
    const swallow = (event: Event) => {
      if (performance.now() - deletedAt < doubleTapMs) event.stopPropagation();
    };
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', swallow, true);
  }

  protected remove(): void {
    deletedAt = performance.now();
    this.delete.emit();
  }

  /**
   * Called by the delete button for keyboard and screen reader users. Asks for confirmation, unless the page
   * does that itself (`skipConfirm`).
   */
  protected ask(): void {
    if (this.skipConfirm()) this.remove();
    else {
      void this.alert.showCustomMessageAlert({
        title: `确定删除${this.name() ?? ''}？`,
        okCallback: () => this.remove(),
      });
    }
  }
}
