import { Component, ElementRef, booleanAttribute, inject, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** As long as the second tap of a double one may take. */
const doubleTapMs = 700;
let deletedAt = -Infinity;

/** A row of records that the user keeps; sliding it to the left offers to delete it. */
@Component({
  selector: 'app-deletable-row',
  imports: [IonItem, IonItemOption, IonItemOptions, IonItemSliding, ThrottleClickDirective],
  template: `
    <ion-item-sliding [disabled]="isLocked()">
      <ion-item lines="full">
        <div class="mvr-grow"><ng-content /></div>
      </ion-item>
      <ion-item-options side="end">
        <ion-item-option color="danger" (throttleClick)="askToDelete()">
          <img slot="top" src="assets/icon/common/delete.svg" alt="" />删除
        </ion-item-option>
      </ion-item-options>
    </ion-item-sliding>
  `,
  styles: `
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
  readonly isLocked = input(false, { transform: booleanAttribute });
  readonly delete = output<void>();

  constructor() {
    // The next row moves up under the finger, which may still be tapping.
    const swallow = (event: Event) => {
      if (performance.now() - deletedAt < doubleTapMs) event.stopPropagation();
    };
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', swallow, true);
  }

  protected askToDelete(): void {
    deletedAt = performance.now();
    this.delete.emit();
  }
}
