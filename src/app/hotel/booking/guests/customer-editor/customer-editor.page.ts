/*
 * Shows one of two forms between a shared title bar and a single confirm button. The URL is read
 * when the page is created and decides which form is rendered; a tap on the button then calls
 * `confirm()` on that form. Validation, handing over the result and leaving the page happen inside
 * the form, so the page holds no guest data.
 */
import { Component, inject, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { GuestCostComponent } from './guest-cost.component';
import { NewGuestComponent } from './new-guest.component';

/**
 * Edits the data of a guest for this booking. With `mode=add` in the URL, creates a new employee of the
 * organisation instead.
 */
@Component({
  selector: 'app-customer-editor',
  imports: [
    GuestCostComponent,
    IonButton,
    IonContent,
    IonFooter,
    NewGuestComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="isEditMode ? '修改入住人信息' : '新增员工'" />
    <ion-content>
      <div class="form">
        @if (isEditMode) {
          <app-guest-cost #editor />
        } @else {
          <app-new-guest #editor />
        }
      </div>
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button (throttleClick)="editor().confirm()">确定</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    .form {
      --mvr-label: 112px;
      padding: var(--mvr-gap);
    }
  `,
})
export class CustomerEditorPage {
  /**
   * A missing `mode`, or a value other than `add`, means editing. The snapshot isn't observed, so
   * the mode is fixed for the life of the page.
   */
  protected readonly isEditMode = inject(ActivatedRoute).snapshot.queryParams['mode'] !== 'add';
  /**
   * Both template branches use the name `#editor`, so one query finds whichever form is shown.
   * Both classes must therefore keep a public `confirm()`.
   */
  protected readonly editor = viewChild.required<GuestCostComponent | NewGuestComponent>('editor');

  constructor() {
    // The department list must not preselect the department of another guest.
    inject(DepartmentService).resetDefaultAndSelectDeparmentId();
  }
}
