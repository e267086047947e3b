/*
 * Shows the entries of the `DocType` dictionary as a full page. A tap publishes the chosen entry
 * through the shared `DocService` and then navigates back, so the result travels through the
 * service and not through the route.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictItemPipe } from '@app/shared/format/pipes/dict-item.pipe';
import type { DictItem } from '@app/shared/resources/records';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { DocService } from '../doc.service';

@Component({
  selector: 'app-doc-picker',
  imports: [AsyncPipe, DictItemPipe, IonContent, IonItem, IonList, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="证件类型" />
    <ion-content>
      <ion-list>
        @for (item of 'DocType' | dictItem | async; track item.code) {
          <ion-item button detail="false" (throttleClick)="choose(item)">{{ item.nameCn }}</ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class DocPickerPage {
  private readonly docs = inject(DocService);
  private readonly router = inject(RouterService);

  /**
   * Renames `nameCn` to `name`, the field that `SelectedDoc` expects.
   */
  protected choose({ code, nameCn }: DictItem): void {
    // `DocService` uses a plain `Subject`, which doesn't replay values. The page that wants the
    // choice must therefore be subscribed already when this runs.
    this.docs.updateSelectDoc({ code, name: nameCn });
    void this.router.back();
  }
}
