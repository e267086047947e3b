/*
 * Shows the text of one guide entry, which the list page stores under guideDetailKey before it
 * navigates here. The entry and the service number arrive independently as signals, and the text
 * is computed from both, so it is right whichever comes first. The entry is removed from the page
 * data when this page is destroyed.
 */
import { Component, DestroyRef, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { guideDetailKey } from '@app/core/constants/cache-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { type BusinessGuideItem, hotlineMark } from './business-guides';

@Component({
  selector: 'app-business-guide-detail',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="item()?.title" />
    <ion-content>
      <article tabindex="0">{{ text() }}</article>
    </ion-content>
  `,
  styles: `
    article {
      min-height: 100%;
      padding: 12px 16px 24px;
      background: var(--mvr-card);
      font-size: 15px;
      line-height: 1.75;
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
  `,
})
export class BusinessGuideDetailPage {
  private readonly pageData = inject(PageDataService);
  protected readonly item = toSignal(this.pageData.get<BusinessGuideItem>(guideDetailKey));
  private readonly number = toSignal(inject(CommonInfoService).getServiceNumber(), { initialValue: '' });
  /**
   * Replaces every occurrence of the mark, and runs again when the number arrives. Without an
   * entry or its content the result is undefined.
   */
  protected readonly text = computed(() => this.item()?.content?.replaceAll(hotlineMark, this.number()));

  constructor() {
    inject(DestroyRef).onDestroy(() => this.pageData.remove(guideDetailKey));
  }
}
