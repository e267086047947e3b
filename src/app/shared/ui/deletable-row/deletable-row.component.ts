import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { AlertService } from '@app/core/feedback/alert.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * A list row with a delete button, which appears when the user slides the row to the left. Keyboard and
 * screen reader users can't slide, so they get a separate button after the row. The list around it needs
 * `movingRows`: a second tap on the delete button would hit the next row, which has moved up.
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
        <ion-item-option color="danger" (throttleClick)="delete.emit()">
          <img slot="top" src="assets/icon/common/delete.svg" alt="" />删除
        </ion-item-option>
      </ion-item-options>
    </ion-item-sliding>
    @if (!isLocked()) {
      <button
        type="button"
        class="mvr-visually-hidden"
        [attr.aria-label]="'删除' + (name() ?? '')"
        (throttleClick)="ask()"
      >
        <img src="assets/icon/common/delete.svg" alt="" />
      </button>
    }
  `,
  host: { '[class.mvr-deleting]': 'isDeleting()' },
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
    // With a mouse, users wouldn't find the button behind the row, so the other one stands beside the pencil.
    @media (pointer: fine) {
      ion-item-sliding:not(:last-child) ion-item {
        --inner-padding-end: 44px;
      }
      button {
        z-index: 1;
        inset: 0 0 0 auto;
        width: 48px;
        height: auto;
        border: 0;
        background: none;
        clip-path: none;
      }
      button:not(:focus-visible) > img {
        filter: brightness(0.4);
      }
      .item-sliding-active-slide + button {
        visibility: hidden;
      }
    }
  `,
})
export class DeletableRowComponent {
  /** The name of the row's record. The delete button and the confirmation message contain it. */
  readonly name = input.required<string | null | undefined>();
  readonly isLocked = input(false, { transform: booleanAttribute });
  /** Whether the record is being deleted. The row is then grey and ignores taps. */
  readonly isDeleting = input(false);
  /** Set if the page itself asks the user to confirm the deletion. The row then doesn't ask. */
  readonly skipConfirm = input(false, { transform: booleanAttribute });
  readonly delete = output<void>();
  private readonly alert = inject(AlertService);

  /**
   * Called by the delete button for keyboard and screen reader users. Asks for confirmation, unless the page
   * does that itself (`skipConfirm`).
   */
  protected ask(): void {
    if (this.skipConfirm()) this.delete.emit();
    else {
      void this.alert.showCustomMessageAlert({
        title: `确定删除${this.name() ?? ''}？`,
        okCallback: () => this.delete.emit(),
      });
    }
  }
}
