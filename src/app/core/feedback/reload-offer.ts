import { isAppReached } from './chunk-load-error';

const missing = new Set<string>();

/**
 * Tells that a page did not arrive. `loadAgain` opens it alone. Where that has failed too, the browser remembers the
 * failure or the app has been replaced, and only a fresh start helps. Users may go on with what is on the screen, if
 * there is anything.
 */
export function offerReload(canGoOn: boolean, loadAgain?: () => void): void {
  const losesInput = canGoOn && !loadAgain;
  const message = losesInput ? '请重新打开应用，未提交的内容不会保留' : '请检查网络后重试';
  const load = async (dialog: HTMLDialogElement, text: Element) => {
    text.textContent = '加载中';
    // Without a network the browser would put a page of its own in place of the app.
    if (!(await isAppReached())) return void (text.textContent = '请检查网络');
    if (!dialog.isConnected) return;
    dialog.remove();
    if (loadAgain) loadAgain();
    else location.reload();
  };
  open(message, [...(canGoOn ? ['取消'] : []), losesInput ? '重新打开' : '重新加载'], load);
}

/** For a window that a tap should have opened: the next tap asks for its code again. */
export function tellMissingWindow(part: string): void {
  if (document.querySelector('dialog[open]')) return;
  if (missing.has(part)) return offerReload(true);
  missing.add(part);
  open('请检查网络后重试', ['知道了']);
}

/** For code that a tap has asked for, where the caller catches what fails. */
export const tellIfLost = <Code>(code: Promise<Code>): Promise<Code> =>
  code.catch((error: unknown) => {
    tellMissingWindow(String(error));
    throw error;
  });

/**
 * A window of the browser's own, because the code of alerts may be what is missing. The last button does what there is
 * to do; any other closes the window, as does the last where there is nothing.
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
  // What the way back asks of a window.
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
