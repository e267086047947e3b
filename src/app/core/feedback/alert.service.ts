import { Injectable, SecurityContext, inject } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import type { AlertButton, AlertInput, AlertOptions } from '@ionic/angular';
import { AlertController } from '@app/core/feedback/overlay-controllers';
import { Subject, throttleTime } from 'rxjs';
import { LatestOverlay } from './latest-overlay';
import { LoadingService } from './loading.service';
import { ToastService } from './toast.service';

export interface CustomAlertOptions {
  title?: string;
  subHeader?: string;
  message?: string;
  inputOptions?: AlertInput[];
  cssClass?: string | string[];
  backdropDismiss?: boolean;
  okText?: string;
  okCallback?: AlertButton['handler'];
  noText?: string;
  noCallback?: AlertButton['handler'];
  isSingleButton?: boolean;
  /** Runs when the alert has closed for any reason, including another alert that replaced it. */
  closed?: () => void;
}

/** Shows alerts. Messages may contain simple HTML, so callers escape texts of users and of the gateway. */
@Injectable({ providedIn: 'root' })
export class AlertService {
  private readonly controller = inject(AlertController);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly latest = new LatestOverlay();
  private readonly queue = new Subject<AlertOptions>();

  constructor() {
    this.queue.pipe(throttleTime(1500)).subscribe(options => void this.present(options));
  }

  /** Takes Ionic's own options. Of several calls within 1.5 seconds, only the first shows an alert. */
  show(options: AlertOptions): void {
    this.queue.next(options);
  }

  async dissmissOtherTip(): Promise<void> {
    await this.dismiss();
    await this.loading.dismiss();
    await this.toast.dismiss();
  }

  createAlertOptions(options: CustomAlertOptions): AlertOptions {
    const buttons: AlertButton[] = [{ text: options.okText || '确定', handler: options.okCallback }];
    if (options.isSingleButton !== true) {
      buttons.unshift({ text: options.noText || '取消', handler: options.noCallback });
    }
    return {
      header: options.title,
      subHeader: options.subHeader,
      message: options.message,
      inputs: options.inputOptions ?? [],
      cssClass: options.cssClass,
      backdropDismiss: options.backdropDismiss ?? true,
      mode: 'ios',
      buttons,
    };
  }

  showCustomMessageAlert(options: CustomAlertOptions): Promise<void> {
    return this.present(this.createAlertOptions(options), options.closed);
  }

  showAlertWithCustomOptions(options: CustomAlertOptions): Promise<void> {
    return this.showCustomMessageAlert(options);
  }

  showAlertWithSingleButton(options: CustomAlertOptions): Promise<void> {
    return this.showCustomMessageAlert({ ...options, isSingleButton: true });
  }

  /** Returns whether the user confirmed. The other button, "back" and a tap beside the alert mean no. */
  confirm(options: Omit<CustomAlertOptions, 'closed' | 'noCallback' | 'okCallback'>): Promise<boolean> {
    return new Promise((answer, fail) => {
      let isYes = false;
      this.showCustomMessageAlert({
        ...options,
        okCallback: () => void (isYes = true),
        closed: () => answer(isYes),
      }).catch(fail);
    });
  }

  showMessageAlert(text: string): Promise<void> {
    return this.showAlertWithSingleButton({ message: text, okText: '知道了' });
  }

  async dismiss(): Promise<void> {
    await (await this.controller.getTop())?.dismiss();
  }

  private async present(options: AlertOptions, closed?: () => void): Promise<void> {
    const alert = await this.latest.open(async () => {
      await this.dissmissOtherTip();
      return this.controller.create({ ...options, message: this.clean(options.message) });
    });
    if (!closed) return;
    if (alert.isConnected) void alert.onDidDismiss().then(closed);
    else closed();
  }

  // Removes event handlers from HTML. Ionic does so too late: a picture's `onerror` may already run while
  // Ionic parses the HTML.
  private clean(message: AlertOptions['message']): AlertOptions['message'] {
    if (typeof message !== 'string' || !message.includes('<')) return message;
    return this.sanitizer.sanitize(SecurityContext.HTML, message) ?? '';
  }
}
