/*
 * Displays a file from the query params as an image and offers to save it. Without a path, only an
 * error status appears. With a path, the image is tried first, and its error event sets
 * `isUnreadable`, which replaces the image with a hint. The save button depends on the path alone,
 * so it remains when the preview fails.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import type { InvoiceFile } from '../records';

/** Shows one file of an issued invoice. */
@Component({
  selector: 'app-invoice-view',
  imports: [
    ErrorStatusComponent,
    IonButton,
    IonContent,
    IonFooter,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="电子发票" />
    <ion-content>
      @if (!filePath) {
        <app-error-status identity="searchNoData" />
      } @else if (isUnreadable()) {
        <app-error-status identity="empty" message="发票无法预览，请点“保存到本地”查看" />
      } @else {
        <img [src]="filePath" alt="电子发票" (error)="isUnreadable.set(true)" />
      }
    </ion-content>
    @if (filePath) {
      <ion-footer>
        <div class="mvr-foot">
          <ion-button fill="outline" (throttleClick)="save()">保存到本地</ion-button>
        </div>
      </ion-footer>
    }
  `,
  styles: `
    img {
      display: block;
      width: 100%;
    }
  `,
})
export class InvoiceView {
  private readonly browser = inject(InAppBrowser);

  /**
   * The param must be the file object itself. A plain string has no `filePath`, so the page would
   * show the same state as for a missing file.
   */
  private readonly file: Partial<InvoiceFile> | undefined =
    inject(ActivatedRoute).snapshot.queryParams['file'];
  /**
   * A missing file and a missing path both become '', which the template treats as no file. The
   * save button is then absent, so a tap can't call `save` with an empty path.
   */
  protected readonly filePath = this.file?.filePath ?? '';
  /**
   * True if the page can't show the file, because it isn't a picture. The phone's browser can still open it.
   */
  protected readonly isUnreadable = signal(false);

  protected save(): void {
    this.browser.openDocument(this.filePath, '发票');
  }
}
