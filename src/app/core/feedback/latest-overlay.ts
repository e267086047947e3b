interface Overlay {
  present(): Promise<void>;
  dismiss(): Promise<boolean>;
  remove(): void;
}

/** An overlay takes a moment to be made. One that is closed or replaced meanwhile must not show any more. */
export class LatestOverlay {
  private latest = 0;

  /** Gives up the one that is being made. */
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
