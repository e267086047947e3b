import {
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBackOutline } from 'ionicons/icons';
import Swiper from 'swiper';
import { Zoom } from 'swiper/modules';
import { PreviewService } from '@app/core/common/preview.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrvoImgComponent } from '../orvo-img/orvo-img.component';

interface Photo {
  url: string;
  /** Its picture element exists; once there it stays. */
  visiable: boolean;
}

/** Photos over the whole screen, to swipe through and to zoom. */
@Component({
  selector: 'app-photo-preview',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonToolbar,
    OrvoImgComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './photo-preview.page.html',
  styleUrl: './photo-preview.page.scss',
})
export class PhotoPreviewPageComponent {
  protected readonly photoList = signal<Photo[]>([]);
  protected readonly selectIndex = signal(0);

  private readonly preview = inject(PreviewService);
  private readonly router = inject(RouterService);
  private readonly injector = inject(Injector);
  private readonly frame = viewChild<ElementRef<HTMLElement>>('frame');
  private swiper?: Swiper;

  constructor() {
    addIcons({ chevronBackOutline });
    inject(DestroyRef).onDestroy(() => this.swiper?.destroy());
  }

  /** The page may be kept and entered again with other photos. */
  ionViewWillEnter(): void {
    this.swiper?.destroy();
    this.swiper = undefined;
    this.photoList.set(this.preview.photolist.map(url => ({ url, visiable: false })));
    this.show(this.preview.selectIndex - 1);
    afterNextRender(() => this.startSlides(), { injector: this.injector });
  }

  protected goBack(): void {
    void this.router.back();
  }

  private startSlides(): void {
    const frame = this.frame()?.nativeElement;
    if (!frame) return;
    this.swiper = new Swiper(frame, {
      modules: [Zoom],
      initialSlide: this.selectIndex() - 1,
      speed: 300,
      zoom: true,
      on: { slideChange: swiper => this.show(swiper.activeIndex) },
    });
  }

  /** Creates the picture and its neighbours, so that the next swipe finds them loaded. */
  private show(index: number): void {
    this.selectIndex.set(index + 1);
    this.photoList.update(photos => {
      for (const near of [index - 1, index, index + 1]) {
        if (photos[near]) photos[near].visiable = true;
      }
      return [...photos];
    });
  }
}
