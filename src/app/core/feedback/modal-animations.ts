/*
 * Builds the animations with which a modal grows into view and shrinks away. Both directions go
 * through `scaleAnimation`, which fades the backdrop and scales and fades the wrapper at the same
 * time, under one parent animation of 200 ms.
 */
import type { Animation } from '@ionic/angular';
import { createAnimation } from '@ionic/core/components';

const duration = 200;

function scaleAnimation(
  element: HTMLElement,
  backdropOpacity: [number, number],
  wrapperFrom: [scale: number, opacity: number],
  wrapperTo: [scale: number, opacity: number],
): Animation {
  // The backdrop and the wrapper are in the shadow root if the modal has one, otherwise among its
  // own descendants.
  const root = element.shadowRoot ?? element;
  const backdrop = createAnimation()
    .addElement(root.querySelector('ion-backdrop')!)
    .fromTo('opacity', backdropOpacity[0], backdropOpacity[1]);
  const scale = (value: number) => `scale3d(${value}, ${value}, ${value})`;
  const wrapper = createAnimation()
    .addElement(root.querySelector('.modal-wrapper')!)
    .fromTo('transform', scale(wrapperFrom[0]), scale(wrapperTo[0]))
    .fromTo('opacity', wrapperFrom[1], wrapperTo[1]);
  return createAnimation().addElement(element).duration(duration).addAnimation([backdrop, wrapper]);
}

export function scaleUpEnter(element: HTMLElement, _options?: unknown): Animation {
  return scaleAnimation(element, [0.01, 0.4], [0.7, 0.01], [1, 1])
    .easing('cubic-bezier(0.68, -0.55, 0.265, 1.55)')
    .beforeAddClass('show-modal');
}

export function scaleUpLeave(element: HTMLElement, _options?: unknown): Animation {
  // Starts from the values at which `scaleUpEnter` ends, such as 0.4 for the backdrop. Change both
  // together, or the backdrop jumps when the window closes.
  return scaleAnimation(element, [0.4, 0], [1, 1], [0.6, 0]).easing('cubic-bezier(.1, .7, .1, 1)');
}

export const ModalAnimations = { scaleUpEnter, scaleUpLeave };
