import { Component, booleanAttribute, input } from '@angular/core';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { defineCustomElement } from '@ionic/core/components/ion-header.js';
import { CustomBackButtonComponent } from '../custom-back-button/custom-back-button.component';

/**
 * The header of a page with back button and title: `<ion-header barTitle="设置" />`. Of the elements inside it,
 * buttons with `slot="end"` are shown on the right, and an `<app-trips-title>` beside the title. An
 * `<app-custom-back-button>` replaces the default one. All others are shown below the title.
 */
@Component({
  // Has the name of Ionic's header, which Ionic needs for the page transitions.
  selector: 'ion-header[barTitle]',
  imports: [CustomBackButtonComponent, IonTitle, IonToolbar],
  template: `
    <ion-toolbar>
      @if (!noBack()) {
        <ng-content select="app-custom-back-button">
          <app-custom-back-button backColor="dark" [backUrl]="backUrl()" />
        </ng-content>
      }
      <ion-title role="heading" aria-level="1">
        <span [class.long]="(barTitle()?.length ?? 0) > 11">{{ barTitle() }}</span>
        <ng-content select="app-trips-title" />
      </ion-title>
      <ng-content select="[slot=end]" />
    </ion-toolbar>
    <ng-content />
  `,
  styles: `
    // Ionic keeps 90 px free on both sides. Without buttons on the right, the back button needs only 52 px.
    ion-title:last-child {
      padding-inline: 52px;
    }
    .long {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
      font-size: 14px;
      line-height: 1.3;
      white-space: normal;
      text-wrap: balance;
    }
  `,
})
export class TitleBarComponent {
  readonly barTitle = input.required<string | null | undefined>();
  readonly backUrl = input<string>();
  readonly noBack = input(false, { transform: booleanAttribute });

  constructor() {
    defineCustomElement();
  }
}
