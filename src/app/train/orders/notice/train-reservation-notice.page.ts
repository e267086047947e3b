/*
 * Shows the railways' notices as tabs above a single content area. The loaded list and the index
 * of the chosen tab are the only state; the current notice is computed from both. While there is
 * no current notice, the template shows the state of the request with a retry button, or nothing
 * if the search found no notices.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { takeWhile } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectReferenceList } from '@app/shared/resources/reference-list';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainReservationNoticeResourceService } from './train-reservation-notice-resource.service';

/** The page with the railways' rules for travellers. Each notice has its own tab. */
@Component({
  selector: 'app-train-reservation-notice',
  imports: [ErrorStatusComponent, IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="预订须知">
      @if (notices().length) {
        <div class="tabs" role="tablist" aria-label="预订须知">
          @for (notice of notices(); track $index) {
            <button
              type="button"
              class="mvr-tab"
              role="tab"
              [attr.aria-selected]="notice === currentNotice()"
              (throttleClick)="segmentButtonClicked($index)"
            >
              {{ notice.title }}
            </button>
          }
        </div>
      }
    </ion-header>
    <ion-content>
      @if (currentNotice(); as notice) {
        <section class="mvr-card" role="tabpanel">
          <h2>{{ notice.title }}</h2>
          @for (text of notice.descriptions; track $index) {
            <p>{{ text }}</p>
          }
        </section>
      } @else if (list.status() !== 'searchNotFound') {
        <app-error-status [identity]="list.status()" showRetry (retry)="list.retry()" />
      }
    </ion-content>
  `,
  styles: `
    .tabs {
      display: flex;
      overflow-x: auto;
      background: var(--mvr-card);
    }
    .mvr-tab {
      flex: 1 0 auto;
    }
    h2 {
      margin: 0;
    }
    p {
      margin: 12px 0 0;
      color: var(--mvr-text-2);
      font-size: 14px;
      line-height: 1.6;
    }
  `,
})
export class TrainReservationNoticePage {
  /**
   * Has to stay above `list`, whose initializer already reads this field.
   */
  private readonly resource = inject(TrainReservationNoticeResourceService);
  /**
   * The notices as first loaded. A later update is ignored: it would scroll the page while the user reads.
   */
  protected readonly list = injectReferenceList([this.resource], () =>
    this.resource.getReservationNotices().pipe(takeWhile(notices => !notices.length, true)),
  );
  /**
   * The `takeWhile` above lets empty lists pass, then the first filled one, and ends there. From
   * [], [a] and [a, b] the page gets [] and [a].
   */
  protected readonly notices = computed(() => this.list.records() ?? []);
  private readonly content = viewChild.required(IonContent);
  private readonly index = signal(0);
  /**
   * For an empty list `at(0)` returns undefined, which leads the template to its error branch.
   * Otherwise the index fits, since the tabs that set it are made from the same list.
   */
  protected readonly currentNotice = computed(() => this.notices().at(this.index()));

  protected segmentButtonClicked(index: number): void {
    this.index.set(index);
    // All notices share one scroll area. Without this step, a notice chosen after scrolling down
    // would open somewhere in its middle.
    void this.content().scrollToTop();
  }
}
