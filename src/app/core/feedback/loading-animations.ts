import type { Animation } from '@ionic/angular';
import { createAnimation } from '@ionic/core/components';

/*
 * Requests wait until the loading overlay is open, and pages until it has closed. So both happen at once, and
 * the overlay fades in and out beside that.
 */
const fading = 'mvr-fading';

/**
 * A style fades the overlay in, unless another one has just closed: the page must not flicker between the two.
 * An overlay with `mvr-patient` stays invisible at first in any case.
 */
export function loadingEnter(overlay: HTMLElement): Animation {
  const previous = document.querySelector(`.${fading}`);
  if (previous && !overlay.classList.contains('mvr-patient')) {
    previous.remove();
    overlay.classList.add('mvr-at-once');
  }
  return createAnimation();
}

/** Moves the content of the overlay into an element that fades out, while the overlay itself closes. */
export function loadingLeave(overlay: HTMLElement): Animation {
  const opacity = Number(getComputedStyle(overlay).opacity);
  if (opacity) {
    const rest = document.createElement('div');
    rest.className = `${overlay.className} ${fading}`;
    rest.style.zIndex = overlay.style.zIndex;
    rest.inert = true;
    rest.append(...overlay.children);
    overlay.after(rest);
    rest.animate({ opacity: [opacity, 0] }, 200).onfinish = () => rest.remove();
  }
  return createAnimation();
}
