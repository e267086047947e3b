/*
 * Lets the user set the number of rooms and the guests of one room on a local copy of the room
 * data. The `data` signal holds this copy: the plus and minus buttons change it through
 * `withStep`, and the sheet of ages replaces one entry of `childAges`. `IntHotelSearchService`
 * gets nothing until the user confirms; then `changeCount` hands the copy to one of two methods,
 * depending on which page opened this one, and leaves. Going back without confirming therefore
 * leaves the service unchanged.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { catchError, of, take } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { IntHotelFilterOptions } from '@app/shared/format/hotel/int-hotel-filter-options';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelSearchService } from '../int-hotel-search.service';
import type { IntHotelRoomData } from '../../records';
import { type RoomCounter, roomCounters, withStep } from './room-counts';

/** Chooses the number of rooms, and the adults and children in each. */
@Component({
  selector: 'app-int-hotel-room',
  imports: [IonButton, IonContent, IonFooter, SlideCoverComponent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="间数及每间入住人数选择" />
    <ion-content>
      <section class="mvr-group">
        @for (counter of counters; track counter.key) {
          <div class="row">
            <span>{{ counter.label }}</span>
            <button
              type="button"
              [attr.aria-label]="counter.label + '减少'"
              [class.end]="data()[counter.key] <= counter.least"
              [throttleTime]="0"
              (throttleClick)="changeNumber(counter, -1)"
            >
              −
            </button>
            <b>{{ data()[counter.key] }}</b>
            <button
              type="button"
              [attr.aria-label]="counter.label + '增加'"
              [class.end]="data()[counter.key] >= counter.most"
              [throttleTime]="0"
              (throttleClick)="changeNumber(counter, 1)"
            >
              +
            </button>
          </div>
        }
      </section>
      @if (data().childAges.length) {
        <section class="mvr-group">
          @for (age of data().childAges; track $index) {
            <button type="button" class="mvr-plain-button row" (throttleClick)="child.set($index)">
              <span>儿童{{ $index + 1 }}</span
              >{{ age || '<1' }}岁
              <img src="assets/icon/common/right-arrow.png" alt="" />
            </button>
          }
        </section>
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button expand="block" (throttleClick)="changeCount()">确定</ion-button>
      </div>
    </ion-footer>
    <app-slide-cover [isShowCotent]="child() >= 0" (close)="child.set(-1)">
      <h2 class="mvr-title">儿童年龄</h2>
      <div class="ages">
        @for (age of ages; track age) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="age === lastAge()"
            (throttleClick)="confirmAge(age)"
          >
            {{ age || '<1' }}岁
          </button>
        }
      </div>
    </app-slide-cover>
  `,
  styles: `
    .mvr-group {
      margin: var(--mvr-gap);
    }
    .row {
      display: flex;
      align-items: center;
      width: 100%;
      min-height: 56px;
      padding: 0 16px;

      span {
        flex: 1;
        text-align: start;
      }
      img {
        width: 16px;
        height: 16px;
        margin-inline-start: 8px;
      }
      b {
        min-width: 32px;
        text-align: center;
      }
    }
    .row > button {
      width: 44px;
      height: 44px;
      border: 0;
      background: none;
      color: var(--mvr-text);
      font-size: 24px;
    }
    .row > .end {
      color: var(--mvr-outline);
    }
    h2 {
      margin: 16px;
      text-align: center;
    }
    .ages {
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      gap: 8px;
      padding: 0 16px 24px;
    }
  `,
})
export class IntHotelRoomPage {
  private readonly search = inject(IntHotelSearchService);
  private readonly toast = inject(ToastService);
  /**
   * Read once, when the page is created. The search form opens this page with `prePage` set to
   * "search"; with another value or none, `changeCount` takes the branch for the detail page.
   */
  private readonly isFromSearch = inject(ActivatedRoute).snapshot.queryParams['prePage'] === 'search';
  /**
   * The travel policy, which says whether the user may book for others. This is the policy for flights,
   * because the rule is the same for all products.
   */
  private readonly policy = toSignal(
    inject(CorpFlightPolicyService)
      .getPolicyImplementMixed()
      .pipe(
        take(1),
        catchError(() => of(undefined)),
      ),
  );
  private readonly steps = new OneAtATime();
  private readonly leave = injectLeavePage();

  protected readonly counters = roomCounters;
  /**
   * The ages 0 to 17. The template shows 0 as "<1", because `age || '<1'` treats 0 as missing.
   */
  protected readonly ages = Array.from({ length: 18 }, (_, age) => age);
  /**
   * Starts with the default counts, so that the template has something to show if the service
   * holds no room data yet.
   */
  protected readonly data = signal<IntHotelRoomData>(IntHotelFilterOptions.getDefaultRoomData());
  /** The index of the child whose age is being chosen; -1 for none. */
  protected readonly child = signal(-1);
  /**
   * The age confirmed last on this page, for whichever child. The sheet marks its cell as pressed.
   */
  protected readonly lastAge = signal(0);

  constructor() {
    const held = this.search.curRoomData;
    // Copies the record and its list of ages, so that the page edits its own objects and not those
    // of the service. Missing ages become an empty list, because the template reads
    // `childAges.length` and `withStep` spreads the list.
    if (held) this.data.set({ ...held, childAges: [...(held.childAges ?? [])] });
  }

  /**
   * Adds `step`, which is 1 or -1, to the count that `counter` names. At a limit, `withStep`
   * returns the same object, so the signal doesn't change. With one child aged 4, a step of 1
   * gives the ages [4, 0], and a step of -1 then removes the last one again.
   */
  protected changeNumber(counter: RoomCounter, step: number): void {
    const policy = this.policy();
    // Blocks both directions, so the counts stay as they were when the page opened. While the
    // policy is loading, or if its request failed, `policy` is undefined and the counts can be
    // changed.
    if (policy && !policy.canBookingForOthers) void this.toast.showToast('不能为他人代订，无法修改');
    else this.data.update(data => withStep(data, counter, step));
  }

  /**
   * Sets the age of the child whose sheet is open. With the ages [0, 0], child index 1 and age 7,
   * the list becomes [0, 7].
   */
  protected confirmAge(age: number): void {
    const child = this.child();
    // Builds a new record and a new list, because a signal compares objects by reference and
    // wouldn't report a change made in place.
    this.data.update(data => ({
      ...data,
      childAges: data.childAges.map((old, i) => (i === child ? age : old)),
    }));
    this.lastAge.set(age);
    // Closes the sheet, which is open only while the index is 0 or more.
    this.child.set(-1);
  }

  protected changeCount(): void {
    void this.steps.run(() => {
      // Writes the counts before leaving, so that they are already in the service when the user is
      // back on the page before.
      if (this.isFromSearch) this.search.updateRoomCountCondition(this.data());
      else this.search.updateRoomCountForDetail(this.data());
      return this.leave();
    });
  }
}
