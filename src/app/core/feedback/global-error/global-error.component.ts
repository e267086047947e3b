/*
 * Shows the message of a failed request, and can copy its details, open the network settings or
 * close the window. The texts are computed from the input `error`, so they follow when it changes.
 * The actions are passed on to the injected services.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DeviceClipboard } from '../../device/clipboard';
import { NativeSettings } from '../../device/native-settings';
import type { AppError } from '../../http/app-error';
import { PlatformService } from '../../navigation/platform.service';
import { PopWindowService } from '../pop-window.service';
import { ToastService } from '../toast.service';

/** The window that shows the error of a failed request if no page shows it. */
@Component({
  selector: 'app-global-error',
  imports: [IonButton, ThrottleClickDirective],
  templateUrl: './global-error.component.html',
  styleUrl: './global-error.component.scss',
})
export class GlobalErrorComponent {
  private readonly windows = inject(PopWindowService);
  private readonly toast = inject(ToastService);
  private readonly clipboard = inject(DeviceClipboard);
  private readonly settings = inject(NativeSettings);
  protected readonly isMobile = inject(PlatformService).isMobile;

  readonly error = input.required<AppError>();

  /**
   * A message of exactly 50 characters stays whole. One of 51 is cut to 50, and three dots follow.
   */
  readonly maxLen = 50;
  readonly showDetail = signal(false);
  protected readonly message = computed(() => this.error().message);
  protected readonly isLong = computed(() => this.message().length > this.maxLen);
  protected readonly shortMessage = computed(() =>
    this.isLong() ? `${this.message().slice(0, this.maxLen)}...` : this.message(),
  );

  protected async copy(): Promise<void> {
    const { url, code, message } = this.error();
    // Takes the full message, not the short one, so that nothing is lost in the copy. Without a
    // URL, its line stays empty after the label.
    const text = `链接: ${url ?? ''}\n错误码: ${code}\n详情: ${message}`;
    console.log('拷贝内容:', text);
    const isCopied = await this.clipboard.copy(text);
    await this.toast.show({ message: isCopied ? '已复制' : '复制失败' });
  }

  protected openSettings(): void {
    void this.settings.open('network');
  }

  protected close(): void {
    // The window was opened by this service, so it also has to be closed through it.
    void this.windows.dismiss();
  }
}
