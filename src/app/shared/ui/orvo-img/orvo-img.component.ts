import { Component, computed, input, signal } from '@angular/core';

/**
 * An image that fills its frame, with a placeholder while it loads. Pages set the frame with the CSS
 * variables `--orvo-img-width`, `-height`, `-fit`, `-radius` and `-background`.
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
  // Once an image has failed to load, the placeholder stays, even if `imgUrl` changes.
  readonly isLoadFailed = signal(false);
  protected readonly hasPicture = computed(() => !!this.imgUrl() && !this.isLoadFailed());
}
