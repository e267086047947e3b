/*
 * Lets a developer open the shared windows of the app with made-up content, both of ordinary
 * length and far too long. The calendar is shown in two ways, through the `calendar` signal or as
 * a modal, and both ways end in `closeCalendar`, which keeps the picked days. The other methods
 * build their sample data on the spot and hand it to a modal or a service. Apart from the calendar
 * modal, no result of these windows is read back here.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { PreviewService } from '@app/core/common/preview.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { CalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import { CommonMessageWindowComponent } from '@app/shared/ui/common-message-window/common-message-window.component';
import { ModalBaseComponent } from '@app/shared/ui/modal-base/modal-base.component';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import { PopPickerComponent } from '@app/shared/ui/pop-picker/pop-picker.component';
import {
  SelectionListComponent,
  SelectionListOption,
} from '@app/shared/ui/selection-list/selection-list.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { FlowSamplePage } from './flow-sample.page';

/**
 * Shared filler for the oversized cases. Some callers repeat it, so a single change here alters
 * the disabled reason, the long alert, the message window and one picker entry together.
 */
const longText = '根据承运人规定，旅客姓名须与乘机证件完全一致；生僻字请用拼音代替，姓与名之间以斜线分隔。';

/** The calendar, modals, pickers and sliding panels, each with usual and with very long content. */
@Component({
  selector: 'app-window-samples',
  imports: [
    IonButton,
    IonContent,
    OrvoCalendarComponent,
    SelectionListComponent,
    SlideCoverComponent,
    TitleBarComponent,
  ],
  templateUrl: './window-samples.page.html',
})
export class WindowSamplesPage {
  /**
   * Undefined means that no calendar is requested. Setting options asks for one, and
   * `closeCalendar` resets it.
   */
  protected readonly calendar = signal<CalendarOptions | undefined>(undefined);
  protected readonly picked = signal<string[]>([]);
  protected readonly cover = signal<'top' | 'bottom' | 'left' | 'right' | undefined>(undefined);
  protected readonly chosen = signal<SelectionListOption[]>([]);
  /**
   * Covers three cases: a short reason, a longer one, and a very long one that is also disabled.
   */
  protected readonly reasons = [
    { value: '自愿退票' },
    { value: '航班延误或取消，需提供证明' },
    { value: `因病无法乘机。${longText}`, disabled: true },
  ];
  /**
   * The numbers 1 to 30, because the index starts at 0.
   */
  protected readonly lines = Array.from({ length: 30 }, (_, index) => index + 1);

  private readonly alertWindow = inject(AlertWindowService);
  private readonly modals = inject(ModalController);
  private readonly photos = inject(PreviewService);
  private readonly router = inject(RouterService);
  private readonly popWindow = inject(PopWindowService);

  /**
   * Without `monthsAhead` the calendar starts with nothing picked. Zero is different from leaving
   * it out: it picks today.
   */
  protected openCalendar(pickMode: CalendarPickMode, monthsAhead?: number): void {
    const from = dayjs().add(monthsAhead ?? 0, 'month');
    // The list has two days whenever `monthsAhead` is given. In range mode with 1, opened on 10
    // March, it holds 10 April and 19 April; in other modes the added 0 days make both entries 10
    // April. `add` returns a new object, so `from` itself stays unchanged.
    const picked = monthsAhead === undefined ? [] : [from, from.add(pickMode === 'range' ? 9 : 0, 'day')];
    this.calendar.set(CalendarOptionsUtils.prepareOptions(pickMode, picked));
  }

  protected openHolidays(): void {
    const options = CalendarOptionsUtils.prepareOptions('range', [], {
      from: '2024-02-05',
      to: '2024-05-31',
    });
    // The overrides must come after the spread, or the prepared values would replace them. The
    // start lies four days before the first day of the limits given above.
    this.calendar.set({ ...options, startTime: '2024-02-01', weekStart: 1 });
  }

  protected closeCalendar(days: string[]): void {
    // The calendar goes away even when nothing was picked. An empty list leaves the earlier choice
    // in `picked` as it was.
    this.calendar.set(undefined);
    if (days.length) this.picked.set(days);
  }

  /**
   * Shows the same component in a modal and waits until it is dismissed, then passes the days on
   * to `closeCalendar`.
   */
  protected async openCalendarWindow(): Promise<void> {
    const options = {
      ...CalendarOptionsUtils.prepareOptions(CalendarPickMode.single, [dayjs()]),
      isModal: true,
    };
    const modal = await this.modals.create({ component: OrvoCalendarComponent, componentProps: { options } });
    await modal.present();
    // A modal dismissed without a result has no data, so the fallback below is an empty list and
    // the previous days survive.
    const { data } = await modal.onDidDismiss<{ days: string[] }>();
    this.closeCalendar(data?.days ?? []);
  }

  /**
   * The long case combines a long title, one paragraph with the text 12 times, a close button and
   * three buttons. The short case sets only a title and a message.
   */
  protected alert(kind: 'short' | 'long'): void {
    const options =
      kind === 'short'
        ? { title: '提交成功', message: '我们已经收到您的反馈，感谢您的支持。' }
        : {
            title: '航班涨价了，涨了1280元，请确认是否继续预订',
            message: `<p>${longText.repeat(12)}</p>`,
            showCloseButton: true,
            backdropDismiss: true,
            buttons: [{ title: '搜索其他航班' }, { title: '重新查询' }, { title: '赶紧订' }],
          };
    this.alertWindow.alert(options).subscribe();
  }

  /**
   * Here the paragraph tags are repeated with the text, which gives 20 separate paragraphs, unlike
   * the single long one in `alert`.
   */
  protected async message(): Promise<void> {
    const modal = await this.modals.create({
      component: CommonMessageWindowComponent,
      componentProps: {
        title: '填写姓名说明',
        subTitle: '姓名填写说明:',
        content: `<p>${longText}</p>`.repeat(20),
      },
    });
    await modal.present();
  }

  /**
   * Offers the first `count` of eight entries; a larger count still gives eight. The long text is
   * the fourth, so it appears from a count of 4. Keys are the positions as text, so the
   * preselected key "1" is the second entry and matches nothing when `count` is 1.
   */
  protected async pick(count: number): Promise<void> {
    const keyValues = [
      '身份证',
      '护照',
      '港澳居民来往内地通行证',
      longText,
      '军官证',
      '海员证',
      '回乡证',
      '其他',
    ]
      .slice(0, count)
      .map((value, index) => ({ key: String(index), value }));
    const modal = await this.modals.create({
      component: PopPickerComponent,
      componentProps: { keyValues, currentSelectedKeys: ['1'] },
    });
    await modal.present();
  }

  /**
   * Draws the pictures itself, so the preview needs no image files. Each differs in colour and
   * circle size: index 2 has hue 80 and radius 40. Hues repeat after nine pictures, since 9 times
   * 40 is a full turn.
   */
  protected preview(count: number): void {
    this.photos.photolist = Array.from({ length: count }, (_, index) => {
      const colour = `hsl(${index * 40} 60% 60%)`;
      const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><rect width="400" height="300" fill="${colour}"/><circle cx="200" cy="150" r="${20 + index * 10}" fill="white"/></svg>`;
      // The drawing contains percent signs, quotes and angle brackets, which must be encoded to
      // survive inside a URL.
      return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
    });
    this.photos.selectIndex = Math.min(3, count);
    // The route carries no data, so the pictures and the selected index must be in the service
    // before the navigation starts.
    void this.router.push('photo-preview');
  }

  protected flow(): void {
    void this.popWindow.show(
      { component: ModalBaseComponent, componentProps: { rootPage: FlowSamplePage } },
      false,
    );
  }
}
