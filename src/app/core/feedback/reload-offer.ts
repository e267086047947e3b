import { isAppReached } from './chunk-load-error';

const missing = new Set<string>();

/**
 * Shows that a page could not be loaded, with a button to try again. With `canGoOn`, the user can also stay
 * on the current page.
 *
 * After the first failure, pass `loadAgain`. The button calls it, and the user keeps all typed text. But this
 * doesn't help in every browser: many request a failed file again only after the app has been reloaded. So
 * after the second failure, leave out `loadAgain`. The button then reloads the app, and typed text is lost.
 */
export function offerReload(canGoOn: boolean, loadAgain?: () => void): void {
  const losesInput = canGoOn && !loadAgain;
  const message = losesInput ? '请重新打开应用，未提交的内容不会保留' : '请检查网络后重试';
  const load = async (dialog: HTMLDialogElement, text: Element) => {
    text.textContent = '加载中';
    // Without a connection, the browser would replace the app with its own error page.
    if (!(await isAppReached())) return void (text.textContent = '请检查网络');
    if (!dialog.isConnected) return;
    dialog.remove();
    if (loadAgain) loadAgain();
    else location.reload();
  };
  open(message, [...(canGoOn ? ['取消'] : []), losesInput ? '重新打开' : '重新加载'], load);
}

/**
 * Shows that a file with the app's code could not be loaded, for example when the user opened a modal. If the
 * same file fails again, offers to reload the app.
 */
export function showLoadFailure(part: string): void {
  if (document.querySelector('dialog[open]')) return;
  if (missing.has(part)) return offerReload(true);
  missing.add(part);
  open('请检查网络后重试', ['知道了']);
}

/** Shows a message if code that a tap needs can't be loaded. The caller still gets the error. */
export const reportLoadFailure = <Code>(code: Promise<Code>): Promise<Code> =>
  code.catch((error: unknown) => {
    showLoadFailure(String(error));
    throw error;
  });

/**
 * Opens a dialog of the browser instead of an Ionic alert, whose code may have failed to load, too. The last
 * button calls `act`, the others close the dialog. Without `act`, all buttons close it.
 */
function open(
  message: string,
  buttons: string[],
  act?: (dialog: HTMLDialogElement, text: Element) => unknown,
): void {
  document.querySelector('dialog[open]')?.remove();
  const dialog = document.createElement('dialog');
  const canClose = !act || buttons.length > 1;
  const dismiss = () => dialog.remove();
  // When the user goes back, `findBackHandler` closes the open window through its `backdropDismiss` and
  // `dismiss`. Ionic's windows have both. This dialog is the browser's own, so add them to it.
  Object.assign(dialog, { className: 'mvr-lost', backdropDismiss: canClose, dismiss });
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-labelledby', 'missing-title');
  dialog.setAttribute('aria-describedby', 'missing-text');
  dialog.innerHTML = '<h2 id="missing-title">页面加载失败</h2><p id="missing-text" aria-live="polite"></p>';
  const text = dialog.lastElementChild!;
  text.textContent = message;
  buttons.forEach((name, index) => {
    const button = document.createElement('button');
    button.textContent = name;
    const isLast = index === buttons.length - 1;
    button.onclick = () => (act && isLast ? act(dialog, text) : dismiss());
    dialog.append(button);
  });
  dialog.oncancel = event => (canClose ? dismiss() : event.preventDefault());
  document.body.append(dialog);
  dialog.showModal();
}
