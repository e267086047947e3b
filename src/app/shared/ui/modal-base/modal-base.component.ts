import { Component, Type, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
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
    closeOnBackButton(
      () => true,
      () => void this.goBack(),
    );
    afterNextRender(() => this.nav.setRoot(this.outlet(), this.rootPage(), this.rootParams()));
  }

  /** Returns to the previous page in the modal. On the first page, closes the modal. */
  private async goBack(): Promise<void> {
    const outlet = this.outlet();
    if (await outlet.canGoBack()) await outlet.pop();
    else await this.close();
  }
}
