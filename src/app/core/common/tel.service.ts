import { Injectable, inject } from '@angular/core';
import { Subject, map, switchMap, take, throttleTime, timeout } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { Dialler } from '@app/core/device/dialler';
import { NativeSettings } from '@app/core/device/native-settings';
import { AlertService } from '@app/core/feedback/alert.service';
import { getLogger } from '@app/core/logging/logger';
import { escapeHtml } from '@app/core/feedback/escape-html';

/** Offers to call customer service, and calls other numbers. */
@Injectable({ providedIn: 'root' })
export class TelService {
  private readonly alert = inject(AlertService);
  private readonly dialler = inject(Dialler);
  private readonly settings = inject(NativeSettings);
  private readonly logger = getLogger('TelService');
  private readonly requests = new Subject<string | undefined>();

  constructor() {
    const info = inject(CommonInfoService);
    this.requests
      .pipe(
        throttleTime(500),
        switchMap(message =>
          info.getServiceNumber().pipe(
            take(1),
            // Use the built-in number if the gateway's numbers haven't loaded after two seconds.
            timeout({ first: 2000, with: () => info.getServiceNumber(true) }),
            map(number => ({ number, message })),
          ),
        ),
      )
      .subscribe(({ number, message }) => this.showWindow(number, message));
  }

  /**
   * Offers to call customer service. `message` is the reason to call, such as an error. The number shows only
   * with a `message`.
   */
  showTelWindow(message?: string): void {
    this.requests.next(message);
  }

  showWindow(number: string, message?: string): void {
    // Some messages already end with the advice to call customer service.
    const reason = message?.replace(/，请联系客服[。！]?$/, '');
    const shownNumber = `<span class="mvr-nowrap">${escapeHtml(number)}</span>`;
    void this.alert.showAlertWithCustomOptions({
      message: reason ? `<p>${escapeHtml(reason)}，请联系客服: ${shownNumber}</p>` : '咨询客服',
      okText: '拨打电话',
      okCallback: () => this.callNumber(number),
    });
  }

  callNumber(number: string, bypassAppChooser = false): void {
    this.dialler.callNumber(number, bypassAppChooser).then(
      () => this.logger.info('已打开拨号界面'),
      (error: unknown) => {
        this.logger.warn('拨打电话失败:', error);
        void this.alert.showAlertWithCustomOptions({
          title: '拨打电话失败',
          message: '请检查【拨打电话】权限',
          okText: '检查设置',
          okCallback: () => this.openSettings(),
        });
      },
    );
  }

  private openSettings(): void {
    this.settings.open('app').then(
      () => this.logger.info('打开电话设置成功'),
      (error: unknown) => this.logger.warn('打开电话设置失败', error),
    );
  }
}
