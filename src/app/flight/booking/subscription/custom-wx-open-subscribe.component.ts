import { Component, DestroyRef, ElementRef, afterNextRender, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, combineLatest, defer, map, of, switchMap } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { WechatConfigService } from '@app/core/wechat/wechat-config.service';
import type { WechatNotificationScene } from './records';
import { SceneService } from './scene.service';

/**
 * Puts WeChat's invisible element over a button, so that a tap also asks whether WeChat may send messages.
 * Outside WeChat, the button works without it.
 */
@Component({
  selector: 'app-custom-wx-open-subscribe',
  template: '',
  styles: `
    :host {
      position: absolute;
      top: 0;
      left: 0;
      display: block;
      width: 0;
      height: 0;
      overflow: hidden;
    }
    :host(.ready) {
      width: 100%;
      height: 100%;
    }
  `,
  host: { '(click)': 'tap($event)' },
})
export class CustomWxOpenSubscribeComponent {
  readonly scenesName = input<readonly string[]>([]);
  readonly success = output<string[]>();
  readonly error = output<string[]>();
  /** Emits once the user has allowed or refused messages from WeChat, or if WeChat's element fails. */
  readonly complete = output<void>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly config = inject(WechatConfigService);
  private readonly scenes = inject(SceneService);
  private readonly storage = inject(StorageService);
  private readonly destroyRef = inject(DestroyRef);

  constructor() {
    afterNextRender(() => {
      if (!this.config.isInWechat) return;
      // WeChat can send messages only if the gateway gets the user's WeChat id.
      const scenes$ = defer(() => this.storage.getWechatOpenId()).pipe(
        switchMap(openId => (openId ? this.scenes.getScenes$(this.scenesName()) : of([]))),
        map(scenes => scenes.filter(scene => !!scene)),
        catchError(() => of([])),
      );
      combineLatest([this.config.drawsElements(), scenes$])
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(([isDrawn, scenes]) => {
          // WeChat's element catches taps on the button, to ask which types of messages the user accepts. If
          // there are no types to ask about, the button stays uncovered.
          if (isDrawn && scenes.length) this.cover(scenes);
          else this.collapse();
        });
    });
  }

  /**
   * WeChat's element handles the taps on it. WeChat on computers and some phones don't draw it, and report no error.
   * The user then taps this component instead, which must let the tap reach the button.
   */
  protected tap(event: Event): void {
    if (event.target === this.host) this.collapse();
    else event.stopPropagation();
  }

  private cover(scenes: readonly WechatNotificationScene[]): void {
    this.collapse();
    const button = this.host.parentElement!;
    button.style.setProperty('position', 'relative');
    this.host.classList.add('ready');
    this.reachEdges(button);
    const { offsetWidth, offsetHeight } = this.host;
    const content = document.createElement('script');
    content.type = 'text/wxtag-template';
    content.text = `<div style="width: ${offsetWidth}px; height: ${offsetHeight}px"></div>`;
    const tag = document.createElement('wx-open-subscribe');
    tag.setAttribute('template', scenes.map(scene => scene.templateId).join(','));
    tag.append(content);
    tag.addEventListener('success', event => {
      this.emitAnswers((event as CustomEvent<{ subscribeDetails: string }>).detail?.subscribeDetails, scenes);
      this.collapse();
    });
    tag.addEventListener('error', () => {
      this.error.emit([]);
      this.complete.emit();
    });
    this.host.replaceChildren(tag);
  }

  /**
   * Stretches WeChat's element to the edges of the button: the box in which it lies is only as large as the
   * button's text.
   */
  private reachEdges(button: HTMLElement): void {
    const [outer, inner] = [button, this.host].map(element => element.getBoundingClientRect());
    const { style } = this.host;
    style.left = `${outer.left - inner.left}px`;
    style.top = `${outer.top - inner.top}px`;
    style.width = `${outer.width}px`;
    style.height = `${outer.height}px`;
  }

  /**
   * Emits which types of message the user has accepted (`success`) and refused (`error`). `details` is
   * WeChat's answer as JSON text. Its value for each message template is again a JSON text.
   */
  private emitAnswers(details: string, scenes: readonly WechatNotificationScene[]): void {
    try {
      const answers: Record<string, string> = JSON.parse(details);
      const namesWithStatus = (status: string) =>
        scenes
          .filter(({ templateId }) => JSON.parse(answers[templateId] ?? '{}').status === status)
          .map(scene => scene.name);
      const [accepted, rejected] = [namesWithStatus('accept'), namesWithStatus('reject')];
      if (accepted.length) this.success.emit(accepted);
      if (rejected.length) this.error.emit(rejected);
    } catch {
      this.error.emit([]);
    }
    this.complete.emit();
  }

  private collapse(): void {
    this.host.classList.remove('ready');
    this.host.removeAttribute('style');
    this.host.replaceChildren();
  }
}
