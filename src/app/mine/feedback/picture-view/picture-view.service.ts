import { Injectable, inject } from '@angular/core';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { PictureViewComponent } from './picture-view.component';

@Injectable() // provided by the routes of the feedback pages
export class PictureViewService {
  private readonly windows = inject(ModalController);

  /** Returns true if the user wants to remove the picture. */
  async show(url: string): Promise<boolean | undefined> {
    const modal = await this.windows.create({
      component: PictureViewComponent,
      componentProps: { url },
      mode: 'ios',
      backdropDismiss: false,
      htmlAttributes: { 'aria-label': '查看图片' },
    });
    await modal.present();
    return (await modal.onDidDismiss<boolean>()).data;
  }
}
