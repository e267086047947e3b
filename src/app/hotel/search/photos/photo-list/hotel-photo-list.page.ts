/*
 * Shows the picture groups that the shared album service holds, either all of them or the selected
 * one. The groups and the title are read once, shortly after the page is created, so the service
 * must be filled before that; later changes there don't reach an open page. A picture opens in a
 * window that receives its whole group.
 */
import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelPlaceholderImage } from '../../../hotel-constants';
import { type HotelPhotoGroup, HotelPhotoPreviewService } from '../hotel-photo-preview.service';
import { HotelPhotoPreviewModalComponent } from '../preview/hotel-photo-preview-modal.component';

/** The album of a hotel, grouped by picture type. */
@Component({
  selector: 'app-hotel-photo-list',
  imports: [IonContent, OrvoImgComponent, ThrottleClickDirective, TitleBarComponent],
  templateUrl: './hotel-photo-list.page.html',
  styleUrl: './hotel-photo-list.page.scss',
})
export class HotelPhotoListPage {
  private readonly windows = inject(PopWindowService);
  protected readonly placeholder = HotelPlaceholderImage;
  protected readonly title = signal('酒店图集');
  protected readonly groups = signal<readonly HotelPhotoGroup[]>([]);
  /** The selected group; undefined shows all groups. */
  protected readonly selectedPhotoTypeAndList = signal<HotelPhotoGroup | undefined>(undefined);
  /**
   * Wraps a selected group in an array, so that one group and all groups have the same shape.
   * Empty until the timer below has run.
   */
  protected readonly shown = computed(() => {
    const selected = this.selectedPhotoTypeAndList();
    return selected ? [selected] : this.groups();
  });

  constructor() {
    const album = inject(HotelPhotoPreviewService);
    // Shows the pictures after the animation that opens the page. A hundred pictures would make the animation
    // stutter.
    const timer = setTimeout(() => {
      this.groups.set(album.photoListAndType());
      this.title.set(album.title());
    }, 300);
    // If the user leaves within the 300 ms, the timer must not run for a page that is gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  protected onShowAll(): void {
    this.selectedPhotoTypeAndList.set(undefined);
  }

  /**
   * The index counts in `groups`, not in `shown`: 2 means the third group of the album even while
   * `shown` holds a single one. An index out of range gives undefined, which shows all groups.
   */
  protected changeCurrentChecked(index: number): void {
    this.selectedPhotoTypeAndList.set(this.groups()[index]);
  }

  /**
   * `currentIndex` counts within the `photoList` of the given group, not across the album, because
   * the window shows this group alone.
   */
  protected showPhotoPreview(currentIndex: number, currentPhotoTypeAndList: HotelPhotoGroup): void {
    void this.windows.show(
      {
        component: HotelPhotoPreviewModalComponent,
        componentProps: { currentPhotoTypeAndList, currentIndex },
        cssClass: '',
      },
      false,
    );
  }
}
