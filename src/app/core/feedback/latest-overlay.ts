interface Overlay {
  present(): Promise<void>;
  dismiss(): Promise<boolean>;
  remove(): void;
}

/**
 * Shows only the latest of several overlays. Ionic needs a moment to create an overlay. If the app closes or
 * replaces it in that time, it never shows.
 */
export class LatestOverlay {
  private latest = 0;

  /** Discards the overlay that is being created. */
  cancel(): void {
    this.latest++;
  }

  async open<T extends Overlay>(create: () => Promise<T>): Promise<T> {
    const mine = ++this.latest;
    const overlay = await create();
    if (mine !== this.latest) {
      overlay.remove();
      return overlay;
    }
    await overlay.present();
    if (mine !== this.latest) await overlay.dismiss();
    return overlay;
  }
}

/** For all toasts, since two open ones would cover each other. */
export const latestToast = new LatestOverlay();
