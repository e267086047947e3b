import { keepOnUserChange } from '../feedback/top-window';

/**
 * Options for the windows about updates. These windows may open while the first pages still load. Opening a page
 * dismisses windows without a role, and must not close these. "Back" and a tap beside them have the role "backdrop".
 */
export const persistentWindow = {
  canDismiss: async (_data: unknown, role?: string) => role === 'backdrop',
  htmlAttributes: { [keepOnUserChange]: '' },
};

export function closeLasting(window: HTMLIonModalElement | null): void {
  void window?.dismiss(undefined, 'backdrop');
}
