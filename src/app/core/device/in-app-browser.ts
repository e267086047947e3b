import { Injectable, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import {
  EMPTY,
  NEVER,
  Observable,
  filter,
  firstValueFrom,
  map,
  of,
  switchMap,
  take,
  takeUntil,
  timeout,
  timer,
} from 'rxjs';
import { PopWindowService } from '../feedback/pop-window.service';
import { PlatformService } from '../navigation/platform.service';
import { DingTalkBridge } from './dingtalk';
import { pluginEvents } from './plugin-events';

/**
 * Where a URL opens. "_system": in the phone's browser or another app. "_blank": in a window above the app.
 * "_self": in place of the app.
 */
export type BrowserTarget = '_system' | '_blank' | '_self';

export interface BrowserOptions {
  toolbar?: 'yes' | 'no';
  location?: 'yes' | 'no';
  hideurlbar?: 'yes' | 'no';
  /** Shown in the toolbar. */
  title?: string;
}

/**
 * A page that `InAppBrowser` has opened. The app can control it only on phones, and only if the target was
 * "_blank". Otherwise the events never emit, and the methods do nothing.
 */
export interface BrowserWindow {
  readonly loadStart$: Observable<string>;
  readonly loadStop$: Observable<void>;
  /** Emits if the first page can't be loaded. The window is then empty. */
  readonly loadFailure$: Observable<void>;
  readonly exit$: Observable<void>;
  /** Runs the body of a function in the page. The returned list holds its return value. */
  executeScript(body: string): Promise<unknown[]>;
  insertCSS(rules: string): Promise<void>;
  close(): Promise<void>;
}

const outOfReach: BrowserWindow = {
  loadStart$: EMPTY,
  loadStop$: EMPTY,
  loadFailure$: EMPTY,
  exit$: NEVER,
  executeScript: async () => [],
  insertCSS: async () => undefined,
  close: async () => undefined,
};

@Injectable({ providedIn: 'root' })
export class InAppBrowser {
  private readonly windows = inject(PopWindowService);
  private readonly platform = inject(PlatformService);
  private readonly dingTalk = inject(DingTalkBridge);

  open(url: string, target: BrowserTarget = '_system', options: BrowserOptions = {}): BrowserWindow {
    const onPhone = Capacitor.isNativePlatform();
    // Phones may open addresses of other apps, browsers only web pages. Addresses such as "javascript:" and
    // "file:" are refused, because they could run code in the app's own page.
    const allowed = onPhone ? /^(?!(javascript|data|blob|file):)[a-z][\w+.-]*:/i : /^https?:/i;
    if (!allowed.test(new URL(url, location.href).href)) return outOfReach;
    if (target === '_self') location.assign(url);
    else if (target === '_blank' && onPhone) return new PhoneWindow(url, options);
    else window.open(url, '_blank', 'noopener');
    return outOfReach;
  }

  /** Opens a URL that the gateway has sent, but only a web page: other URLs could start another app. */
  openPage(url: string, target: BrowserTarget = '_system'): void {
    if (isWebPage(url)) this.open(url, target);
  }

  /**
   * Opens a document like `openPage`, but in WeChat and DingTalk as a modal: they have no second window, and going
   * back from the document would restart the app.
   */
  openDocument(url: string, name: string, target?: BrowserTarget): void {
    const hasOneWindow = this.platform.isInWechat || this.dingTalk.platform !== 'notInDingTalk';
    if (!hasOneWindow) this.openPage(url, target);
    else if (isWebPage(url)) void this.showAbove(url, name);
  }

  private async showAbove(url: string, name: string): Promise<void> {
    const { DocumentWindowComponent: component } = await import('./document-window.component');
    await this.windows.show({ component, componentProps: { url, name }, cssClass: '' }, false);
  }
}

const isWebPage = (url: string): boolean => /^https?:/.test(new URL(url, location.href).protocol);

const load = () => import('@capgo/capacitor-inappbrowser');

class PhoneWindow implements BrowserWindow {
  private readonly id: Promise<string | undefined>;

  readonly exit$ = pluginEvents<{ id?: string }>(async listener =>
    (await load()).InAppBrowser.addListener('closeEvent', listener),
  ).pipe(
    take(1),
    map(() => undefined),
  );
  readonly loadStart$ = pluginEvents<{ url: string }>(async listener =>
    (await load()).InAppBrowser.addListener('urlChangeEvent', listener),
  ).pipe(
    map(event => event.url),
    takeUntil(this.exit$),
  );
  readonly loadStop$ = pluginEvents<{ id?: string }>(async listener =>
    (await load()).InAppBrowser.addListener('browserPageLoaded', listener),
  ).pipe(
    map(() => undefined),
    takeUntil(this.exit$),
  );
  readonly loadFailure$ = pluginEvents<{ id?: string }>(async listener =>
    (await load()).InAppBrowser.addListener('pageLoadError', listener),
  ).pipe(
    // iOS also reports a failure if a page redirects while it loads. So wait a second on iOS: if the window
    // opens another address in this time, the page has not failed.
    switchMap(() =>
      Capacitor.getPlatform() === 'ios'
        ? timer(1000).pipe(takeUntil(this.loadStart$.pipe(filter(address => !!address))))
        : of(0),
    ),
    take(1),
    map(() => undefined),
    takeUntil(this.loadStop$),
    takeUntil(this.exit$),
  );
  private readonly messages$ = pluginEvents<{ detail?: Record<string, unknown> }>(async listener =>
    (await load()).InAppBrowser.addListener('messageFromWebview', listener),
  );

  constructor(url: string, options: BrowserOptions) {
    this.id = this.open(url, options);
  }

  async executeScript(body: string): Promise<unknown[]> {
    const call = crypto.randomUUID();
    const answer = firstValueFrom(
      this.messages$.pipe(
        filter(({ detail }) => detail?.['call'] === call),
        timeout({ first: 3000, with: () => EMPTY }),
      ),
      { defaultValue: undefined },
    );
    await this.run(
      `(() => { const value = (() => { ${body} })(); window.mobileApp.postMessage({ detail: { call: '${call}', value } }); })()`,
    );
    const message = await answer;
    return message ? [message.detail?.['value']] : [];
  }

  insertCSS(rules: string): Promise<void> {
    return this.run(
      `document.head.append(Object.assign(document.createElement('style'), { textContent: ${JSON.stringify(rules)} }))`,
    );
  }

  async close(): Promise<void> {
    const id = await this.id;
    await (await load()).InAppBrowser.close({ id });
  }

  private async open(url: string, { toolbar, title = '' }: BrowserOptions): Promise<string | undefined> {
    const { InAppBrowser: plugin, ToolBarType } = await load();
    const toolbarType = toolbar === 'no' ? ToolBarType.BLANK : ToolBarType.NAVIGATION;
    // On Android, `openWebView` opens the window but rejects if the page can't be loaded. The window's id is
    // then unknown. Calls without an id apply to the top window, which is this one.
    const opened = await plugin.openWebView({ url, title, toolbarType }).catch(() => undefined);
    return opened?.id;
  }

  private async run(code: string): Promise<void> {
    const id = await this.id;
    await (await load()).InAppBrowser.executeScript({ id, code });
  }
}
