import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictItemPipe } from '@app/shared/format/pipes/dict-item.pipe';
import type { DictItem } from '@app/shared/resources/records';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { DocService } from '../doc.service';

@Component({
  selector: 'app-doc-picker',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DictItemPipe,
    IonContent,
    IonHeader,
    IonItem,
    IonList,
    IonTitle,
    IonToolbar,
    ThrottleClickDirective,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-custom-back-button backColor="dark" />
        <ion-title>证件类型</ion-title>
      </ion-toolbar>
    </ion-header>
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

  protected choose({ code, nameCn }: DictItem): void {
    this.docs.updateSelectDoc({ code, name: nameCn });
    void this.router.back();
  }
}
