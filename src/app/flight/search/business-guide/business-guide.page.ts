/*
 * Shows the guide groups as a menu and opens the list page for the one that is tapped. The groups
 * come from a constant, so nothing has to load. The tapped group travels to the list page through
 * PageDataService under guideListKey.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { guideListKey } from '@app/core/constants/cache-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { type BusinessGuideGroup, BusinessGuides } from './business-guides';

/** The travel rules for civil servants; their texts are part of the app. */
@Component({
  selector: 'app-business-guide',
  imports: [IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="公务指南" />
    <ion-content>
      @for (group of guides; track group.type) {
        <button type="button" class="mvr-plain-button" (throttleClick)="showList(group)">
          <img [src]="'assets/icon/gp-sk/guide/' + group.type + '.svg'" alt="" />
          <span class="mvr-grow">{{ group.title }}</span>
          <img class="arrow" src="assets/icon/common/right-arrow.png" alt="" />
        </button>
      }
    </ion-content>
  `,
  styleUrl: './business-guide.scss',
})
export class BusinessGuidePage {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  /**
   * The template uses a group's type both as its track key and as its icon's file name, so types
   * must be unique and have a matching SVG.
   */
  protected readonly guides = BusinessGuides;

  protected showList(group: BusinessGuideGroup): void {
    // The push waits for the stored value, because the list page takes its title and entries from
    // it.
    this.pageData.set(guideListKey, group).subscribe(() => void this.router.push('list'));
  }
}
