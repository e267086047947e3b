import { Injectable, inject } from '@angular/core';
import { AlertService } from './alert.service';
import { ToastService } from './toast.service';

/** Tells that code did not arrive, and brings it once the network is back. */
@Injectable({ providedIn: 'root' })
export class ReloadOfferService {
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly missing = new Set<string>();

  /**
   * `loadAgain` opens the wanted page alone. Where that has failed too, the browser remembers the failure or the app
   * has been replaced, and only a fresh start helps. Users may go on with what is on the screen, if there is anything.
   */
  show(canGoOn: boolean, loadAgain?: () => void): void {
    const losesInput = canGoOn && !loadAgain;
    void this.alert.showCustomMessageAlert({
      title: '页面加载失败',
      message: losesInput ? '请重新打开应用，未提交的内容不会保留' : '请检查网络后重试',
      okText: losesInput ? '重新打开' : '重新加载',
      okCallback: () => {
        void this.load(loadAgain);
        return false;
      },
      isSingleButton: !canGoOn,
      backdropDismiss: canGoOn,
    });
  }

  /** For a window that a tap should have opened: the next tap asks for its code again. */
  showForWindow(part: string): void {
    if (this.missing.has(part)) return this.show(true);
    this.missing.add(part);
    void this.alert.showAlertWithSingleButton({
      title: '页面加载失败',
      message: '请检查网络后重试',
      okText: '知道了',
    });
  }

  private async load(loadAgain = () => location.reload()): Promise<void> {
    // Without a network the browser would put a page of its own in place of the app.
    const isReached = await fetch(location.pathname, { cache: 'no-store' }).then(
      () => true,
      () => false,
    );
    if (!isReached) return void this.toast.show({ message: '请检查网络' });
    await this.alert.dismiss();
    loadAgain();
  }
}
