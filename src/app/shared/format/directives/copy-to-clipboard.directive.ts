/*
 * Turns a press of half a second into a copy of the element's text. Each `touchstart` starts a
 * timer, and moving, lifting or cancelling the touch stops it. If the timer fires, the text is
 * either copied directly or handed to a popover, whose callback reports back here. Both ways end
 * in a toast that tells whether copying worked.
 */
import { booleanAttribute, Directive, ElementRef, inject, input, OnDestroy } from '@angular/core';
import { PopoverController } from '@app/core/feedback/overlay-controllers';
import { DeviceClipboard } from '@app/core/device/clipboard';
import { ToastService } from '@app/core/feedback/toast.service';
import { CopyTextComponent } from './copy-text.component';

const holdTime = 500;

/** Lets the user copy the element's text: a long press opens a popover with a copy button. */
@Directive({
  selector: '[copyToClipboard]',
  host: {
    '(touchstart)': 'hold($event)',
    '(touchmove)': 'release($event)',
    '(touchend)': 'lift($event)',
    '(touchcancel)': 'release($event)',
  },
})
export class CopyToClipboardDirective implements OnDestroy {
  /**
   * An attribute without a value passes an empty text, which also falls back to the default label.
   */
  readonly copyToClipboard = input('拷贝', { transform: (label: string | undefined) => label || '拷贝' });
  readonly stopPropagation = input(false, { transform: booleanAttribute });
  /** If set, a long press copies the text immediately, without the popover. */
  readonly autoCopy = input(false, { transform: booleanAttribute });

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly clipboard = inject(DeviceClipboard);
  private readonly toasts = inject(ToastService);
  private readonly popovers = inject(PopoverController);
  private timer = 0;
  /**
   * True once the timer of the current touch has fired. `lift` needs it to tell a long press from
   * a tap.
   */
  private held = false;

  ngOnDestroy(): void {
    // Otherwise a pending press could still open a popover or copy after the element is gone.
    this.clearTimer();
  }

  protected hold(event: Event): void {
    this.keepToElement(event);
    // A second finger fires `touchstart` again. Only one timer id is kept, so the earlier timer
    // must be stopped first.
    this.clearTimer();
    this.held = false;
    this.timer = window.setTimeout(() => {
      this.held = true;
      void (this.autoCopy() ? this.copy() : this.offerCopy(event));
    }, holdTime);
  }

  protected lift(event: Event): void {
    // The click after a long press would close the popover with the copy button.
    if (this.held && event.cancelable) {
      event.preventDefault();
    }
    this.release(event);
  }

  protected release(event: Event): void {
    this.keepToElement(event);
    this.clearTimer();
  }

  private keepToElement(event: Event): void {
    if (this.stopPropagation()) {
      // Touch events that can't be cancelled, such as moves during a scroll, ignore
      // `preventDefault`.
      if (event.cancelable) {
        event.preventDefault();
      }
      event.stopPropagation();
    }
  }

  private clearTimer(): void {
    window.clearTimeout(this.timer);
    this.timer = 0;
  }

  private text(): string {
    return this.element.textContent?.trim() ?? '';
  }

  private async copy(): Promise<void> {
    const text = this.text();
    const copied = await this.clipboard.copy(text);
    console.log('拷贝内容:', text);
    this.report(copied, '已复制');
  }

  private async offerCopy(event: Event): Promise<void> {
    const popover = await this.popovers.create({
      component: CopyTextComponent,
      componentProps: {
        message: this.copyToClipboard(),
        copyText: this.text(),
        // Runs only when the user taps the button, so `popover` is already assigned by then.
        copyCallback: (copied: boolean) => {
          void popover.dismiss();
          this.report(copied, '复制成功');
        },
      },
      event,
      cssClass: 'mvr-popover',
      mode: 'ios',
      showBackdrop: false,
    });
    await popover.present();
  }

  private report(copied: boolean, success: string): void {
    void this.toasts.show({ message: copied ? success : '复制失败' });
  }
}
