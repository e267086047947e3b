import { Injectable, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import type { LoadingOptions } from '@ionic/angular';

@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly controller = inject(LoadingController);

  /** Replaces an open overlay; stays until it is closed, unless the options name a duration. */
  async show(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    await this.dismiss();
    return this.present({ mode: 'ios', ...options });
  }

  showLoading(message?: string, duration = 60_000): Promise<HTMLIonLoadingElement> {
    return this.present({ message, duration });
  }

  async dismiss(): Promise<void> {
    await (await this.controller.getTop())?.dismiss();
  }

  private async present(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    const overlay = await this.controller.create(options);
    await overlay.present();
    return overlay;
  }
}
