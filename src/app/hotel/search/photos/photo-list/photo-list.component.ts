import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PreviewService } from '@app/core/common/preview.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

/**
 * An album page that shows all pictures together, not grouped by type. The page that opens it passes the
 * pictures through `PreviewService`. The album opens a picture on the page "photo-preview", which must be a
 * sibling route.
 */
@Component({
  selector: 'app-photo-list',
  imports: [IonContent, OrvoImgComponent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header [barTitle]="title" />
    <ion-content>
      <div class="photos">
        @for (url of photolist; track $index) {
          <button
            type="button"
            [attr.aria-label]="'图片' + ($index + 1)"
            (throttleClick)="showPhotoPreview($index)"
          >
            <app-orvo-img [imgUrl]="url" />
          </button>
        }
      </div>
    </ion-content>
  `,
  styleUrl: '../_photo-grid.scss',
})
export class PhotoListComponent {
  private readonly preview = inject(PreviewService);
  private readonly router = inject(RouterService);
  protected readonly photolist = [...this.preview.photolist];
  protected readonly title = this.preview.title;

  protected showPhotoPreview(index: number): void {
    this.preview.selectIndex = index + 1;
    void this.router.navigateForward('photo-preview', true);
  }
}
