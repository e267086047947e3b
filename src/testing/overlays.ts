import { EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import {
  ActionSheetController,
  AlertController,
  LoadingController,
  ModalController,
  ToastController,
} from '@app/core/feedback/overlay-controllers';

type Kind = 'alert' | 'toast' | 'loading' | 'modal' | 'sheet';
interface Button {
  text?: string;
  role?: string;
  handler?: (value?: unknown) => unknown;
}

/** Replaces an alert, toast, loading overlay, modal or action sheet that the tested code creates. */
export class FakeOverlay {
  isOpen = false;
  /** While it is false, `dismiss` doesn't close the overlay. */
  canDismiss = true;
  private close!: (result: { data?: unknown; role?: string }) => void;
  private readonly closed = new Promise<{ data?: unknown; role?: string }>(done => (this.close = done));

  constructor(
    readonly kind: Kind,
    readonly options: Record<string, unknown>,
  ) {}

  get buttons(): (string | undefined)[] {
    return this.all.map(button => (typeof button === 'string' ? button : button.text));
  }

  async present(): Promise<void> {
    this.isOpen = true;
    const duration = Number(this.options['duration']);
    if (duration) setTimeout(() => void this.dismiss(), duration);
  }

  get position(): unknown {
    return this.options['position'];
  }

  get isConnected(): boolean {
    return this.isOpen;
  }

  hasAttribute(name: string): boolean {
    return name in ((this.options['htmlAttributes'] as object | undefined) ?? {});
  }

  remove(): void {
    this.isOpen = false;
  }

  async dismiss(data?: unknown, role?: string): Promise<boolean> {
    if (!this.canDismiss) return false;
    this.isOpen = false;
    this.close({ data, role });
    return true;
  }

  onDidDismiss = () => this.closed;
  onWillDismiss = () => this.closed;

  /** Taps the button with this text. `values` are what the user has entered into the alert's fields. */
  async tap(text: string, values?: unknown): Promise<void> {
    const button = this.all.find(found => (typeof found === 'string' ? found : found.text) === text);
    if (!button) throw new Error(`No button "${text}" among ${this.buttons.join(', ')}`);
    if (typeof button !== 'string') await button.handler?.(values);
    await this.dismiss(values, typeof button === 'string' ? undefined : button.role);
  }

  private get all(): (Button | string)[] {
    return (this.options['buttons'] as (Button | string)[] | undefined) ?? [];
  }
}

/** Replaces the overlay controllers in tests, and records the overlays that the tested code creates. */
export class FakeOverlays {
  /** In the order of their creation. */
  readonly created: FakeOverlay[] = [];

  /** The latest overlay that is still open. */
  top(kind?: Kind): FakeOverlay | undefined {
    return this.created.filter(overlay => overlay.isOpen && (!kind || overlay.kind === kind)).at(-1);
  }

  controller(kind: Kind) {
    return {
      create: async (options: Record<string, unknown> = {}) => {
        const overlay = new FakeOverlay(kind, options);
        this.created.push(overlay);
        return overlay;
      },
      getTop: async () => this.top(kind),
      dismiss: async (data?: unknown, role?: string) => this.top(kind)?.dismiss(data, role),
    };
  }
}

/** Replaces the app's overlay controllers in tests: every alert, toast or modal is recorded in `overlays`. */
export function provideOverlays(overlays: FakeOverlays): EnvironmentProviders {
  const kinds = [
    [AlertController, 'alert'],
    [ToastController, 'toast'],
    [LoadingController, 'loading'],
    [ModalController, 'modal'],
    [ActionSheetController, 'sheet'],
  ] as const;
  return makeEnvironmentProviders(
    kinds.map(([provide, kind]) => ({ provide, useValue: overlays.controller(kind) })),
  );
}
