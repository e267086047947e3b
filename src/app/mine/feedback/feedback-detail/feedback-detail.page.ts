/*
 * Loads one feedback sheet by the id in the route and shows it in a card, with its pictures in
 * rows of three. A change of the id loads the record again while the page stays open. A tap on a
 * picture hands the whole set to `PreviewService` and opens the preview route.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { PreviewService } from '@app/core/common/preview.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FeedbackCardComponent } from '../feedback-card.component';
import { FeedbackSheetQueryHttpService } from '../feedback-sheet-query-http.service';

/** Shows earlier feedback with its pictures. */
@Component({
  selector: 'app-feedback-detail',
  imports: [
    FeedbackCardComponent,
    IonContent,
    LoadedRecordComponent,
    OrvoImgComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="历史反馈详情" />
    <ion-content>
      <app-loaded-record [record]="record" />
      @if (record.value(); as sheet) {
        <app-feedback-card [sheet]="sheet">
          @if (sheet.pictureUrls?.length) {
            <div class="pictures">
              @for (url of sheet.pictureUrls; track $index) {
                <button
                  type="button"
                  [attr.aria-label]="'查看图片 ' + ($index + 1)"
                  (throttleClick)="preview($index)"
                >
                  <app-orvo-img [imgUrl]="url" />
                </button>
              }
            </div>
          }
        </app-feedback-card>
      }
    </ion-content>
  `,
  styles: `
    .pictures {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: 8px;
      margin-top: 12px;
    }
    button {
      aspect-ratio: 1;
      padding: 0;
      border: 0;
      background: none;
    }
    app-orvo-img {
      --orvo-img-width: 100%;
      --orvo-img-height: 100%;
    }
  `,
})
export class FeedbackDetailPage {
  private readonly http = inject(FeedbackSheetQueryHttpService);
  private readonly photos = inject(PreviewService);
  private readonly router = inject(RouterService);
  private id = '';

  /**
   * The function reads `this.id` when it runs, not when it is created, so the id has to be set
   * before `load` is called.
   */
  protected readonly record = new LoadedRecord(() => this.http.queryDetail({ id: this.id }));

  constructor() {
    // `paramMap` emits the current parameters on subscription, so this also starts the first load.
    inject(ActivatedRoute)
      .paramMap.pipe(takeUntilDestroyed())
      .subscribe(params => {
        this.id = params.get('id') ?? '';
        this.record.load();
      });
  }

  protected preview(place: number): void {
    // The address of the preview carries neither the pictures nor the position, so both are stored
    // before the navigation starts.
    this.photos.photolist = this.record.value()?.pictureUrls ?? [];
    // `place` counts from 0 and `selectIndex` from 1: a tap on the first picture stores 1, on the
    // third 3.
    this.photos.selectIndex = place + 1;
    void this.router.push('photo-preview');
  }
}
