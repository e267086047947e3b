import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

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
        <ion-item-option color="danger" (throttleClick)="delete.emit()">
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
}
