import { Component, Type, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { NavService } from '@app/core/navigation/nav.service';

/** A window with a page stack of its own, for a flow of several pages. */
@Component({
  selector: 'app-modal-base',
  imports: [IonNav],
  template: `<ion-nav />`,
  host: { class: 'mvr-overlay' },
})
export class ModalBaseComponent {
  readonly rootPage = input.required<Type<unknown>>();
  /** The inputs of that page. */
  readonly rootParams = input<Record<string, unknown>>();
  private readonly outlet = viewChild.required(IonNav);
  private readonly nav = inject(NavService);

  constructor() {
    afterNextRender(() => this.nav.setRoot(this.outlet(), this.rootPage(), this.rootParams()));
  }
}
