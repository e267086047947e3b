import { keepOnUserChange } from '../feedback/top-window';

/**
 * Options for the windows about updates. They may open while the first pages still load. Opening a page
 * calls `dismiss` without a role, which must not close them. "Back" and a tap beside them use the role "backdrop".
 */
export const persistentWindow = {
  canDismiss: async (_data: unknown, role?: string) => role === 'backdrop',
  htmlAttributes: { [keepOnUserChange]: '' },
};

export function closePersistentWindow(window: HTMLIonModalElement | null): void {
  void window?.dismiss(undefined, 'backdrop');
}
