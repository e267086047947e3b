/*
 * Loads the airlines when the sheet opens and filters them on the device as the user types.
 * Keyword, airlines and last failure are signals, from which the template derives either the rows
 * or a single status. A retry runs the same load again. Tapping a row closes the sheet with that
 * airline, while the close button and the search bar's cancel close it without one.
 */
import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { Component, DestroyRef, computed, effect, inject, signal, viewChild } from '@angular/core';
import { Subscription } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonAirlineHttpService } from '@app/shared/resources/common-airline-http.service';
import type { AirlineRecord } from '@app/shared/resources/records';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { failureOf } from '@app/shared/ui/error-status/failure';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { ViewportSizeDirective } from '@app/shared/ui/viewport-size.directive';

/**
 * A sheet in which the user selects the airline of a frequent-flyer card. It closes with the airline, or
 * without data.
 */
@Component({
  selector: 'app-airline-picker',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    ErrorStatusComponent,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
    ViewportSizeDirective,
  ],
  template: `
    <div class="sheet">
      <header>
        <app-orvo-search-bar
          placeholder="请输入航空公司名称/二字码"
          clearInput
          [value]="keyword()"
          (changeInput)="keyword.set($event ?? '')"
          (onSearch)="keyword.set($event)"
          (cancel)="close()"
        />
        <button type="button" class="mvr-plain-button" aria-label="关闭" (throttleClick)="close()">
          <img src="assets/icon/common/close.png" alt="" />
        </button>
      </header>
      @if (shown().length) {
        <cdk-virtual-scroll-viewport itemSize="44">
          <button
            *cdkVirtualFor="let airline of shown(); templateCacheSize: 0"
            type="button"
            class="airline mvr-plain-button mvr-ellipsis"
            (throttleClick)="close(airline)"
          >
            {{ airline.nameCn }}
          </button>
        </cdk-virtual-scroll-viewport>
      } @else {
        <app-error-status
          [identity]="errorStatus().identity"
          [message]="errorStatus().message"
          showRetry
          (retry)="load()"
        />
      }
    </div>
  `,
  styles: `
    .sheet {
      display: flex;
      flex-direction: column;
      box-sizing: border-box;
      height: 80vh;
      padding-bottom: var(--mvr-safe-bottom);
    }
    header {
      display: flex;
      flex: none;
      align-items: center;
      border-bottom: 1px solid var(--mvr-line);
    }
    app-orvo-search-bar,
    cdk-virtual-scroll-viewport {
      flex: 1;
      min-width: 0;
    }
    header button {
      width: 44px;
      padding: 0;
    }
    img {
      width: 18px;
      height: 18px;
      vertical-align: middle;
    }
    .airline {
      display: block;
      box-sizing: border-box;
      width: 100%;
      height: 44px;
      padding: 0 16px;
      border-bottom: 1px solid var(--mvr-line);
      font-size: 15px;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class AirlinePickerComponent {
  private readonly http = inject(CommonAirlineHttpService);
  private readonly logger = getLogger('AirlinePickerComponent');
  protected readonly close = injectCloseWindow();

  protected readonly keyword = signal('');
  protected readonly failure = signal<ReturnType<typeof failureOf> | undefined>(undefined);
  /**
   * Undefined until an answer arrives, whereas an empty array means that the gateway answered
   * without airlines. `errorStatus` depends on this difference.
   */
  private readonly airlines = signal<readonly AirlineRecord[] | undefined>(undefined);
  /**
   * A keyword of " CA " searches for "CA". An empty keyword matches every airline that has a code
   * or a name, because each string includes the empty string. Missing names are skipped.
   */
  protected readonly shown = computed(() => {
    const text = this.keyword().trim();
    return (this.airlines() ?? []).filter(({ code, nameCn, nameEn }) =>
      [code, nameCn, nameEn].some(name => name?.includes(text)),
    );
  });
  /**
   * Appears only while `shown` is empty. Once airlines have been loaded, that means the keyword
   * matches none, so `searchNoData` comes before any failure. Otherwise a failure is shown if
   * there is one, and loading if not.
   */
  protected readonly errorStatus = computed((): ReturnType<typeof failureOf> =>
    this.airlines() ? { identity: 'searchNoData' } : (this.failure() ?? { identity: 'loading' }),
  );
  /**
   * Undefined while the status replaces the list, since the template then has no viewport.
   */
  private readonly viewport = viewChild(CdkVirtualScrollViewport);
  private request?: Subscription;

  constructor() {
    // Each search starts at its first result.
    effect(() => {
      // Read only so that the effect runs again when the keyword changes.
      this.keyword();
      this.viewport()?.scrollToIndex(0);
    });
    // Looks up `request` when the sheet is destroyed, so it also cancels a request that a retry
    // has started.
    inject(DestroyRef).onDestroy(() => this.request?.unsubscribe());
    this.load();
  }

  protected load(): void {
    // Otherwise a late answer to the earlier request could overwrite the result of the new one.
    this.request?.unsubscribe();
    // Retry is also offered when a keyword matches nothing. Clearing the keyword then brings the
    // loaded airlines back at once, while the new request still runs.
    this.keyword.set('');
    this.failure.set(undefined);
    // An empty list would hide that it loads again, or why that has failed.
    if (!this.airlines()?.length) this.airlines.set(undefined);
    this.request = this.http.getInternationalAirlines().subscribe({
      // A missing list must become an empty one: left undefined, it would show as loading for
      // good.
      next: airlines => this.airlines.set(airlines ?? []),
      error: (error: unknown) => {
        this.logger.warn('getInternationalAirlines', error);
        // Airlines from an earlier load stay in place, so a failed reload doesn't take the list
        // away.
        this.failure.set(failureOf(error));
      },
    });
  }
}
