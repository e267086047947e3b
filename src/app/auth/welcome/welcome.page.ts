/*
 * Shows a short introduction as slides that flip, then hands over to the main tab. Swiper runs the
 * gestures and the animation, and reports each finished flip to a signal, from which the template
 * can tell whether the first or the last slide is showing.
 */
import {
  Component,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import Swiper from 'swiper';
import { EffectFlip } from 'swiper/modules';
import { GoHomeService } from '@app/core/navigation/go-home.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** The welcome pages of the phone app. They open once for each version, before any other page. */
@Component({
  selector: 'app-welcome',
  imports: [IonButton, IonContent, ThrottleClickDirective],
  templateUrl: './welcome.page.html',
  styleUrl: './welcome.page.scss',
  encapsulation: ViewEncapsulation.None,
})
export class WelcomePage {
  private readonly goHome = inject(GoHomeService);
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');

  protected readonly slides = [
    { src: 'assets/imgs/slides/slide1.png', text: '出差预订，一站搞定：机票、酒店、火车票、用车' },
    { src: 'assets/imgs/slides/slide2.png', text: '审批行程，随时掌握：提交申请、查看进度、按时出发' },
  ];
  private readonly active = signal(0);
  protected readonly isFirst = computed(() => this.active() === 0);
  /**
   * With the two slides above, this is true at index 1. It follows the length of `slides`, so
   * another slide needs no change here.
   */
  protected readonly isLast = computed(() => this.active() === this.slides.length - 1);

  constructor() {
    // Swiper needs the real element, and the required `frame` query throws if it is read before
    // the view exists.
    afterNextRender(() => {
      new Swiper(this.frame().nativeElement, {
        modules: [EffectFlip],
        effect: 'flip',
        flipEffect: { slideShadows: false },
        on: { slideChangeTransitionEnd: ({ activeIndex }) => this.active.set(activeIndex) },
      });
    });
  }

  protected enter(): void {
    this.goHome.goToMainTab();
  }
}
