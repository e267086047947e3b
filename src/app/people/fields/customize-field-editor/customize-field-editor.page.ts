/*
 * Edits a copy of the field's text and writes it back only on confirmation. The injected
 * `CustomField` supplies the label and the first text, so it must be initialised before the page
 * is created. `confirm` checks the copy, passes it to the field, which notifies the form, and then
 * goes back.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { isBlank } from '@app/shared/format/forms/blanks';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { CustomField } from '../custom-field';

/**
 * The warning in the template spells out 150 itself, so change both together. The length counts
 * UTF-16 units, so most emoji take two or more.
 */
const maxLength = 150;

/**
 * An organisation can add a text field of its own to its booking form. The user fills it in on this page. The
 * route of the page, created with `customFieldRoute`, provides the field as `CustomField`.
 */
@Component({
  selector: 'app-customize-field-editor',
  imports: [IonButton, IonContent, IonFooter, IonTextarea, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="编辑{{ label }}" />
    <ion-content>
      <section class="mvr-card">
        <ion-textarea
          [rows]="8"
          [attr.aria-label]="label || '自定义字段'"
          placeholder="请输入信息"
          [value]="text()"
          (ionInput)="text.set($event.detail.value ?? '')"
        />
      </section>
      @if (text().length > maxLength) {
        <p role="alert">您已输入{{ text().length }}字，请输入150字以内</p>
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button (throttleClick)="confirm()">确定</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    ion-textarea {
      --padding-top: 0;
    }
    p {
      margin: 0 16px;
      color: var(--mvr-danger-text);
      font-size: 13px;
    }
  `,
})
export class CustomizeFieldEditorPage {
  private readonly field = inject(CustomField);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);

  /**
   * The template can reach class members only, not the constant of the module.
   */
  protected readonly maxLength = maxLength;
  /**
   * Read once, so a later change of the field's name doesn't appear on an open page.
   */
  protected readonly label = this.field.customizeFieldName;
  /**
   * Typing changes this signal and not the field, so leaving without confirming discards the
   * edits.
   */
  protected readonly text = signal(this.field.customizeData);

  private readonly input = viewChild.required(IonTextarea);

  /**
   * Ionic calls this after the page transition has finished, when the textarea is on screen and
   * can take the focus.
   */
  ionViewDidEnter(): void {
    void this.input().setFocus();
  }

  protected confirm(): void {
    const text = this.text();
    // Exactly 150 characters pass and 151 are refused. The blank test also picks the message, so a
    // blank text that is too long is reported as missing.
    if (isBlank(text) || text.length > maxLength) {
      void this.toast.showToast(isBlank(text) ? '请输入信息' : '输入信息太长');
      return;
    }
    this.field.updateCustomFieldData(text);
    void this.router.back();
  }
}
