/*
 * Derives everything it displays from one hotel record: the phone numbers, the description with
 * its line breaks and the rows of facilities. These are computed signals, so they follow when the
 * `hotel` input changes. A tap on the phone line offers the numbers in an action sheet and dials
 * the one picked.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TelService } from '@app/core/common/tel.service';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { Hotel } from '../../records';
import { HotelStarsComponent } from '../hotel-stars/hotel-stars.component';

/** The description, phone number and facilities of a hotel. */
@Component({
  selector: 'app-hotel-detail',
  imports: [HotelStarsComponent, ThrottleClickDirective],
  template: `
    <section class="mvr-card">
      <h2 class="mvr-title">{{ hotel().hotelName }}</h2>
      <app-hotel-stars [stars]="stars()" />
      <p>{{ description() }}</p>
      @if (phones()[0]; as phone) {
        <button type="button" class="mvr-plain-button" (throttleClick)="onClickTel()">
          酒店电话： {{ phone }}<img src="assets/icon/hotel/tel-on.svg" alt="拨打" />
        </button>
      }
    </section>
    @if (facilities(); as rows) {
      <section class="mvr-card">
        <h2 class="mvr-title">酒店设施</h2>
        <dl class="mvr-facts">
          @for (row of rows; track row.name) {
            <dt>{{ row.name }}</dt>
            <dd>{{ row.value }}</dd>
          }
        </dl>
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    h2 {
      margin: 0 0 8px;
      overflow-wrap: anywhere;
    }
    p {
      margin: 8px 0 0;
      color: var(--mvr-text-2);
      font-size: 14px;
      line-height: 1.6;
      white-space: pre-line;
    }
    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      width: 100%;
      margin-top: 8px;
      padding: 0;
      font-size: 14px;
    }
    img {
      width: 22px;
      height: 22px;
    }
  `,
})
export class HotelDetailComponent {
  private readonly sheet = inject(ActionSheetService);
  private readonly tel = inject(TelService);

  readonly hotel = input.required<Hotel>();
  readonly stars = input<readonly boolean[]>([]);

  /**
   * Several numbers come in one string, separated by slashes: `123/456/` gives 123 and 456.
   * `filter(Boolean)` drops empty parts; without it a hotel with no number would yield one empty
   * entry.
   */
  protected readonly phones = computed(() => (this.hotel().phoneNum ?? '').split('/').filter(Boolean));
  /**
   * Turns `<br>`, `<br/>`, `</br>` and their upper-case forms into newlines, which `white-space:
   * pre-line` in the styles shows as line breaks. Interpolation would otherwise show the tags as
   * text.
   */
  protected readonly description = computed(() =>
    (this.hotel().shortDesc ?? '').replace(/<\/?br\s*\/?>/gi, '\n'),
  );
  protected readonly facilities = computed(() => {
    const { facilities } = this.hotel();
    // Undefined hides the whole card, whereas a record with gaps still gets all five rows.
    if (!facilities) return undefined;
    // The two defaults keep the word "undefined" out of the last row, which joins both values in a
    // template string.
    const { parking, wifi, diningRoom, boardRoom, swimmingPool = '', gymnasium = '' } = facilities;
    return [
      { name: '交通设施', value: parking || '无' },
      { name: '网络', value: wifi || '无' },
      { name: '餐饮服务', value: diningRoom || '无' },
      { name: '商务服务', value: boardRoom || '无' },
      { name: '其他服务', value: `${swimmingPool} ${gymnasium}` },
    ];
  });

  /**
   * The button shows only the first number, but the sheet lists all of them. Each number serves as
   * both key and value, and the value of the picked entry is dialled.
   */
  protected onClickTel(): void {
    const numbers = this.phones().map(phone => ({ key: phone, value: phone }));
    void this.sheet.present(numbers, ({ value }) => this.tel.callNumber(value));
  }
}
