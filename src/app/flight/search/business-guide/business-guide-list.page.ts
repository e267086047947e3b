/*
 * Lists the entries of the guide group that the previous page stored under guideListKey. A tap
 * either stores the entry for the detail page and navigates there, or opens the entry's document
 * in the in-app browser. Data passes between these pages through PageDataService, not through the
 * URL.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { guideDetailKey, guideListKey } from '@app/core/constants/cache-keys';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { type BusinessGuideGroup, type BusinessGuideItem } from './business-guides';

@Component({
  selector: 'app-business-guide-list',
  imports: [IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header [barTitle]="group()?.title" />
    <ion-content>
      @for (item of group()?.list; track item.title) {
        <button type="button" class="mvr-plain-button" (throttleClick)="showDetail(item)">
          <span class="mvr-grow">{{ item.title }}</span>
          <img class="arrow" src="assets/icon/common/right-arrow.png" alt="" />
        </button>
      }
    </ion-content>
  `,
  styleUrl: './business-guide.scss',
})
export class BusinessGuideListPage {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly browser = inject(InAppBrowser);
  /**
   * Undefined until the stored group arrives; the template then shows no title and no rows.
   */
  protected readonly group = toSignal(this.pageData.get<BusinessGuideGroup>(guideListKey));

  constructor() {
    inject(DestroyRef).onDestroy(() => this.pageData.remove(guideDetailKey));
  }

  /**
   * Content takes precedence: an entry with both content and a URL opens the detail page, and one
   * with neither does nothing.
   */
  protected showDetail(item: BusinessGuideItem): void {
    if (item.content) {
      // Navigates only once the entry is stored, since the detail page reads it from there.
      this.pageData.set(guideDetailKey, item).subscribe(() => void this.router.push('detail'));
    } else if (item.url) {
      this.browser.openDocument(item.url, item.title);
    }
  }
}
