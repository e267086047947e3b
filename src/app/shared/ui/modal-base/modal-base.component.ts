import { Component, Type, afterNextRender, inject, input, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonNav } from '@ionic/angular/ion-nav';
import { filter, fromEvent } from 'rxjs';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { findBackHandler } from '@app/core/feedback/top-window';
import { NavService } from '@app/core/navigation/nav.service';
import { injectCloseWindow } from '../alert-window/close-window';

/** A modal in which the user can move through several pages. */
@Component({
  selector: 'app-modal-base',
  imports: [IonNav],
  template: `<ion-nav />`,
  host: { class: 'mvr-overlay' },
})
export class ModalBaseComponent {
  readonly rootPage = input.required<Type<unknown>>();
  /** The inputs of the modal's first page. */
  readonly rootParams = input<Record<string, unknown>>();
  private readonly outlet = viewChild.required(IonNav);
  private readonly nav = inject(NavService);

  private readonly close = injectCloseWindow();

  constructor() {
    const goBack = () => void this.goBack();
    closeOnBackButton(() => true, goBack);
    // The Escape key goes back, too. Ionic would close the whole modal: keep the event from its listener, which is
    // on the document.
    fromEvent<KeyboardEvent>(window, 'keydown', { capture: true })
      .pipe(
        filter(({ key }) => key === 'Escape' && findBackHandler() === goBack),
        takeUntilDestroyed(),
      )
      .subscribe(event => {
        event.stopPropagation();
        // While the user composes a word, for example in pinyin, the key only cancels this word.
        if (!event.isComposing) goBack();
      });
    afterNextRender(() => this.nav.setRoot(this.outlet(), this.rootPage(), this.rootParams()));
  }

  /** Returns to the previous page in the modal. On the first page, closes the modal. */
  private async goBack(): Promise<void> {
    const outlet = this.outlet();
    // After a quick second press, `pop` fails, because it finds only the first page.
    if (await outlet.canGoBack()) await outlet.pop().catch(() => undefined);
    else await this.close();
  }
}
