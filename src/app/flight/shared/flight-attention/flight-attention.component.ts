import { Component, computed, effect, inject, input, linkedSignal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, catchError, filter, map, switchMap, tap } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { PopWindowService, missedWindow, type PopWindowResult } from '@app/core/feedback/pop-window.service';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AttentionTrip, FlightAttention, FlightAttentionHttpService } from './flight-attention-http.service';
import { FlightSpecialTipComponent, SpecialTipOptions } from './flight-special-tip.component';

/** The notices that were read since the app was started; a changed notice counts as unread. */
const readNotices = new Set<string>();
const keyOf = ({ title, updateTime }: FlightAttention): string => `${title} ${updateTime}`;

/** The latest notices and their request. The next page of the same search shows them at once. */
let latest: { request: string; notices: readonly FlightAttention[] } | undefined;

const iconPath = 'assets/icon/flight/danger.png';

/** A line with the travel notices for the trips of a search; a tap opens them. */
@Component({
  selector: 'app-flight-attention',
  imports: [ThrottleClickDirective],
  template: `
    @if (attentions().length) {
      <button type="button" class="mvr-plain-button" (throttleClick)="showDetail()">
        <img src="assets/icon/flight/attention.png" alt="" />
        <span class="mvr-grow mvr-ellipsis">出行提醒：{{ attentions().length }}条公告{{ titles() }}</span>
        <img src="assets/icon/common/right-arrow.png" alt="" />
      </button>
    } @else if (hasLine()) {
      <div class="mvr-plain-button"></div>
    }
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: 6px;
      width: 100%;
      padding: 0 12px;
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 12px;
    }
    img {
      flex: none;
      width: 16px;
      height: 16px;
    }
  `,
})
export class FlightAttentionComponent {
  private readonly http = inject(FlightAttentionHttpService);
  private readonly windows = inject(PopWindowService);
  private readonly logger = getLogger('FlightAttentionComponent');

  /** The trips whose notices are shown. Each new array loads the notices again. */
  readonly params = input<readonly AttentionTrip[]>([]);
  readonly canPopUp = input(false);
  /**
   * If true, notices that the user has already read don't open by themselves. Set on the later pages of a
   * search, which have the same notices as the first one.
   */
  readonly skipsRead = input(false);
  readonly bizType = input<BizType>('Flight');
  /** Whether the flights or cabins below are shown. Notices that load later must not move them. */
  readonly areResultsShown = input(true);

  protected readonly attentions = signal<readonly FlightAttention[]>([]);
  protected readonly titles = computed(() =>
    this.attentions()
      .map(({ title }) => ` · ${title}`)
      .join(''),
  );
  private readonly isLoading = signal(false);
  /**
   * Whether the page has a line for notices. If the results appear before the notices have loaded, the line is
   * blank, and stays so if there are none.
   */
  protected readonly hasLine = linkedSignal<{ isFixed: boolean; isNeeded: boolean }, boolean>({
    source: () => ({
      isFixed: this.areResultsShown(),
      isNeeded: !!this.attentions().length || (this.areResultsShown() && this.isLoading()),
    }),
    computation: ({ isFixed, isNeeded }, before) => isNeeded || (isFixed && !!before?.value),
  });
  /** Urgent notices that wait until `canPopUp` is true. */
  private readonly waiting = signal<readonly FlightAttention[]>([]);

  constructor() {
    toObservable(this.params)
      .pipe(
        filter(trips => !!trips?.length),
        switchMap(trips => this.getFromRemote(trips)),
        takeUntilDestroyed(),
      )
      .subscribe(notices => this.show(notices));
    effect(() => {
      const tips = this.waiting();
      if (!this.canPopUp() || !tips.length) return;
      untracked(() => {
        this.waiting.set([]);
        void this.popUp(tips);
      });
    });
  }

  protected showDetail(): void {
    void this.showTips({ tips: this.attentions(), popUp: false, iconPath, backdropDismiss: true });
  }

  private getFromRemote(trips: readonly AttentionTrip[]): Observable<readonly FlightAttention[]> {
    const query = trips.map(trip => ({ ...trip, bizType: this.bizType() }));
    const request = JSON.stringify(query);
    const isKnown = latest?.request === request;
    if (isKnown) this.attentions.set(latest!.notices);
    this.isLoading.set(!isKnown);
    return this.http.queryForAirports(query).pipe(
      map(answer => [...(answer ?? [])].sort((one, next) => Number(!!next.popUp) - Number(!!one.popUp))),
      tap(notices => (latest = { request, notices })),
      catchError((error: unknown) => {
        this.logger.warn('getFromRemote', error);
        this.isLoading.set(false);
        return EMPTY;
      }),
    );
  }

  private show(notices: readonly FlightAttention[]): void {
    const urgent = notices.filter(({ popUp }) => popUp);
    this.isLoading.set(false);
    this.attentions.set(notices);
    this.waiting.set(this.skipsRead() ? urgent.filter(tip => !readNotices.has(keyOf(tip))) : urgent);
  }

  /**
   * Opens urgent notices. If the user leaves the page first, they open when the user returns, unless newer
   * notices have loaded.
   */
  private async popUp(tips: readonly FlightAttention[]): Promise<void> {
    const { role } = await this.showTips({ tips, popUp: true, iconPath }, this.canPopUp);
    if (role !== missedWindow) for (const tip of tips) readNotices.add(keyOf(tip));
    else if (!this.waiting().length) this.waiting.set(tips);
  }

  private showTips(options: SpecialTipOptions, isWanted?: () => boolean): Promise<PopWindowResult<unknown>> {
    return this.windows.show({
      isWanted,
      component: FlightSpecialTipComponent,
      componentProps: { options },
      htmlAttributes: { 'aria-label': '出行提醒' },
    });
  }
}
