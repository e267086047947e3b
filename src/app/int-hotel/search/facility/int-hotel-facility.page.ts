/*
 * Shows the texts of the hotel that the detail page has stored under `INT_HOTEL_DETAIL_KEY` before
 * opening this page. `ionViewWillEnter` reads them into `detail`, from which the policies and the
 * facility blocks are computed, so one write to that signal updates the whole page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TelService } from '@app/core/common/tel.service';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { INT_HOTEL_DETAIL_KEY } from '@app/shared/format/hotel/int-hotel-filter-options';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { IntHotelDetail } from '../../records';
import { mergedPolicies } from './merged-policies';

/** The description, phone number, policies and facilities of a hotel. */
@Component({
  selector: 'app-int-hotel-facility',
  imports: [AsyncPipe, DictValuePipe, IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="电话/详情" />
    <ion-content>
      <section class="mvr-card">
        <h2 class="mvr-title">酒店详情</h2>
        @if (detail()?.description?.descriptionCn; as text) {
          <div [innerHTML]="text"></div>
        } @else {
          暂无详情
        }
        @if (detail()?.telephone; as phone) {
          <button type="button" class="mvr-plain-button" (throttleClick)="tel.callNumber(phone)">
            酒店电话：{{ phone }} <img src="assets/icon/hotel/tel-on.svg" alt="拨打" />
          </button>
        }
      </section>
      @if (policies().length) {
        <section class="mvr-card">
          <h2 class="mvr-title">酒店政策</h2>
          @for (policy of policies(); track policy.policyType) {
            @if (policy.policyType !== 'General') {
              <h3>{{ policy.policyType | dictValue: 'IntHotelPolicyType' | async }}</h3>
            }
            <div [innerHTML]="policy.descriptionCn"></div>
          }
        </section>
      }
      @for (block of blocks(); track block.title) {
        <section class="mvr-card">
          <h2 class="mvr-title">{{ block.title }}</h2>
          @for (text of block.texts; track $index) {
            <div [innerHTML]="text.descriptionCn"></div>
          }
        </section>
      }
    </ion-content>
  `,
  styles: `
    section {
      font-size: 14px;
      line-height: 1.6;
      overflow-wrap: anywhere;
    }
    h3 {
      margin: 8px 0 0;
      font-size: 14px;
      font-weight: 600;
    }
    button {
      padding: 0;
    }
    img {
      width: 22px;
      vertical-align: middle;
    }
  `,
})
export class IntHotelFacilityPage {
  private readonly storage = inject(StorageService);
  protected readonly tel = inject(TelService);
  /**
   * Undefined until the first read has finished. Until then the template shows "暂无详情", as it does
   * for a hotel without a description.
   */
  protected readonly detail = signal<IntHotelDetail | null | undefined>(undefined);
  /**
   * The template tracks the policies by `policyType`, which must therefore be unique. Merging
   * ensures that: two policies of one type with the texts "A" and "B" become a single one with
   * "AB".
   */
  protected readonly policies = computed(() => mergedPolicies(this.detail()?.policies ?? []));
  /**
   * A block without texts is dropped, so that no card appears with only a title. A hotel with
   * three hotel facilities and no room facilities gets one card.
   */
  protected readonly blocks = computed(() =>
    [
      { title: '酒店设施', texts: this.detail()?.hotelFacilities ?? [] },
      { title: '客房信息', texts: this.detail()?.roomFacilities ?? [] },
    ].filter(({ texts }) => texts.length),
  );

  /**
   * Ionic calls this on each entry, also when it shows a cached page again, so the page picks up
   * the hotel stored last. The detail page waits for its write before it navigates here.
   */
  async ionViewWillEnter(): Promise<void> {
    this.detail.set(await this.storage.getValue<IntHotelDetail>(INT_HOTEL_DETAIL_KEY));
  }
}
