/*
 * Shows a fixed text on a single page: an opening paragraph, then a heading and a paragraph for
 * each chapter. The texts come from a separate module, and the style `pre-line` keeps the line
 * breaks that they contain.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { noticeChapters, noticeOpening } from './notice-text';

/** A summary of the app's licence terms. */
@Component({
  selector: 'app-notice',
  imports: [IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="用户须知" />
    <ion-content>
      <p tabindex="0">{{ opening }}</p>
      @for (chapter of chapters; track chapter.title) {
        <h2>{{ chapter.title }}</h2>
        <p>{{ chapter.content }}</p>
      }
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: var(--mvr-card);
    }
    p,
    h2 {
      margin: 16px;
    }
    h2 {
      margin-top: 24px;
    }
    p {
      font-size: 15px;
      line-height: 1.7;
      white-space: pre-line;
    }
    p:last-child {
      padding-bottom: calc(16px + var(--mvr-safe-bottom));
    }
  `,
})
export class NoticeComponent {
  protected readonly opening = noticeOpening;
  /**
   * Chapter titles must be unique, because the template tracks the chapters by them.
   */
  protected readonly chapters = noticeChapters;
}
