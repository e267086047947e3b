import { Injectable, inject } from '@angular/core';
import { AlertService } from './alert.service';
import { ToastService } from './toast.service';

/**
 * For code that did not arrive. Browsers remember the failure and don't ask for the file again, so that only a fresh
 * start of the app brings it.
 */
@Injectable({ providedIn: 'root' })
export class ReloadOfferService {
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  /** Users may go on with what is on the screen, unless there is nothing yet. */
  show(canGoOn: boolean): void {
    void this.alert.showCustomMessageAlert({
      title: '页面加载失败',
      message: '请检查网络后重试',
      okText: '重新加载',
      okCallback: () => this.reload(),
      isSingleButton: !canGoOn,
      backdropDismiss: canGoOn,
    });
  }

  private reload(): boolean | void {
    if (navigator.onLine) return location.reload();
    // Without a network the browser would put a page of its own in place of the app.
    void this.toast.show({ message: '请检查网络' });
    return false;
  }
}
