import { Component, computed, input, signal } from '@angular/core';

/**
 * A thumbnail that fills its frame. Pages set the frame with the variables
 * `--orvo-img-width`, `-height`, `-fit`, `-radius` and `-background`.
 */
@Component({
  selector: 'app-orvo-img',
  template: `
    @if (hasPicture()) {
      <img
        loading="lazy"
        [src]="imgUrl()!"
        alt=""
        (load)="isLoadComplete.set(true)"
        (error)="isLoadComplete.set(true); isLoadFailed.set(true)"
      />
    } @else {
      <img [src]="placeHolderUrl()" alt="" />
    }
  `,
  styleUrl: './orvo-img.component.scss',
  host: { '[class.loading]': 'hasPicture() && !isLoadComplete()' },
})
export class OrvoImgComponent {
  readonly imgUrl = input<string | null>();
  readonly placeHolderUrl = input('assets/icon/hotel/hotel-placeholder.png');

  readonly isLoadComplete = signal(false);
  // Stays set: after a failure the component keeps its placeholder.
  readonly isLoadFailed = signal(false);
  protected readonly hasPicture = computed(() => !!this.imgUrl() && !this.isLoadFailed());
}
