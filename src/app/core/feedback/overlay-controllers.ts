import { EnvironmentInjector, Injectable, Injector, inject } from '@angular/core';
import { OverlayBaseController } from '@ionic/angular/common';
import type { ModalOptions, PopoverOptions } from '@ionic/angular/common';
import {
  actionSheetController,
  alertController,
  loadingController,
  modalController,
  popoverController,
  toastController,
} from '@ionic/core/components';
import type { ActionSheetOptions, AlertOptions, LoadingOptions, ToastOptions } from '@ionic/core/components';
import { preloadCode } from './chunk-load-error';
import { loadingEnter, loadingLeave } from './loading-animations';
import { reportLoadFailure } from './reload-offer';
import { windowContent } from './window-content';

/*
 * Ionic's controllers put the elements of all alerts and windows into the first load. These controllers load
 * the elements later: right after the first page, or when an overlay opens earlier. Like Ionic's own, they
 * wait for the element before they create it.
 */
type Load = () => Promise<{ defineCustomElement(): void }>;

const elements = {
  alert: () => import('@ionic/core/components/ion-alert.js'),
  toast: () => import('@ionic/core/components/ion-toast.js'),
  loading: () => import('@ionic/core/components/ion-loading.js'),
  modal: () => import('@ionic/core/components/ion-modal.js'),
  sheet: () => import('@ionic/core/components/ion-action-sheet.js'),
  popover: () => import('@ionic/core/components/ion-popover.js'),
} satisfies Record<string, Load>;

const define = (load: Load): Promise<void> => load().then(element => element.defineCustomElement());
/** Loads the element of an overlay. If that fails, the user sees a message and the caller gets the error. */
const need = (load: Load): Promise<void> => reportLoadFailure(define(load));

let isPreloadStarted = false;

/** Loads all elements in advance: alerts and toasts must also work once the connection is lost. */
export function loadOverlays(): void {
  if (isPreloadStarted) return;
  isPreloadStarted = true;
  void preloadCode(() => Promise.all(Object.values(elements).map(define)));
}

/**
 * Lets only a tap press the buttons of alerts and action sheets. In Ionic, a finger that slides from "取消" to
 * "确定退票" presses the button on which it is lifted. Call this once, when the app starts: the sheets of
 * `ion-select` don't come from the controllers below.
 */
export function ignoreSlidesOverButtons(): void {
  const keepFromIonic = (event: Event) => event.stopPropagation();
  for (const opening of ['ionAlertWillPresent', 'ionActionSheetWillPresent']) {
    document.addEventListener(opening, ({ target }) => {
      // Taps, keys and screen readers cause a `click`, and the browser scrolls by itself. Only Ionic's gesture
      // needs these events.
      for (const start of ['touchstart', 'mousedown']) {
        target!.addEventListener(start, keepFromIonic, { capture: true, passive: true });
      }
    });
  }
}

/** Sets the name that screen readers announce: the modal's title, or its status text if it has no title. */
function nameWindow(modal: HTMLIonModalElement): void {
  const dialog = modal.shadowRoot?.querySelector('[role=dialog]:not([aria-label])');
  const named = modal.querySelector('h1, h2, ion-title, .mvr-title') ?? modal.querySelector('[role=status]');
  const title = named?.textContent?.trim();
  if (title) dialog?.setAttribute('aria-label', title);
}

/**
 * Allows line breaks and paragraphs in alerts. Ionic's global setting for HTML stays off, because it would
 * also apply to toasts and to the options of selects.
 */
const withMarkup: object = { customHTMLEnabled: true };

/** Keeps the last words of a message, such as "请尽快查看", on one line. Otherwise, the last line may be just "查看". */
const withWholeEnd = (message: string): string =>
  message.replace(
    /^(.*[，。？！])([^，。？！<>\n]{1,10}[。？！]?)$/s,
    '<div class="whole-end">$1<span>$2</span></div>',
  );

@Injectable({ providedIn: 'root' })
export class AlertController extends OverlayBaseController<AlertOptions, HTMLIonAlertElement> {
  constructor() {
    super(alertController);
  }

  override async create(options?: AlertOptions): Promise<HTMLIonAlertElement> {
    await need(elements.alert);
    // Screen readers announce an alert by its heading. An alert without one needs another name.
    const isNamed = options?.header || options?.subHeader;
    const htmlAttributes = { ...(!isNamed && { 'aria-label': '提示' }), ...options?.htmlAttributes };
    const text = options?.message;
    const message = typeof text === 'string' ? withWholeEnd(text) : text;
    return super.create({ ...options, message, htmlAttributes, ...withMarkup });
  }
}

@Injectable({ providedIn: 'root' })
export class ToastController extends OverlayBaseController<ToastOptions, HTMLIonToastElement> {
  constructor() {
    super(toastController);
  }

  override async create(options?: ToastOptions): Promise<HTMLIonToastElement> {
    await need(elements.toast);
    return super.create(options);
  }
}

@Injectable({ providedIn: 'root' })
export class LoadingController extends OverlayBaseController<LoadingOptions, HTMLIonLoadingElement> {
  constructor() {
    super(loadingController);
  }

  override async create(options?: LoadingOptions): Promise<HTMLIonLoadingElement> {
    await need(elements.loading);
    return super.create({ enterAnimation: loadingEnter, leaveAnimation: loadingLeave, ...options });
  }
}

@Injectable({ providedIn: 'root' })
export class ActionSheetController extends OverlayBaseController<
  ActionSheetOptions,
  HTMLIonActionSheetElement
> {
  constructor() {
    super(actionSheetController);
  }

  override async create(options?: ActionSheetOptions): Promise<HTMLIonActionSheetElement> {
    await need(elements.sheet);
    return super.create(options);
  }
}

@Injectable({ providedIn: 'root' })
export class ModalController extends OverlayBaseController<ModalOptions, HTMLIonModalElement> {
  private readonly injector = inject(Injector);
  private readonly environment = inject(EnvironmentInjector);

  constructor() {
    super(modalController);
  }

  override async create({ injector, ...options }: ModalOptions): Promise<HTMLIonModalElement> {
    await need(elements.modal);
    const delegate = windowContent('modal', this.environment, this.injector, injector);
    const modal = await super.create({ ...options, delegate });
    modal.addEventListener('ionModalDidPresent', () => nameWindow(modal));
    return modal;
  }
}

@Injectable({ providedIn: 'root' })
export class PopoverController extends OverlayBaseController<PopoverOptions, HTMLIonPopoverElement> {
  private readonly injector = inject(Injector);
  private readonly environment = inject(EnvironmentInjector);

  constructor() {
    super(popoverController);
  }

  override async create({ injector, ...options }: PopoverOptions): Promise<HTMLIonPopoverElement> {
    await need(elements.popover);
    const delegate = windowContent('popover', this.environment, this.injector, injector);
    return super.create({ ...options, delegate });
  }
}
