import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { EMPTY, Subject, catchError, defer, filter, switchMap } from 'rxjs';
import { DingTalkBridge } from '@app/core/device/dingtalk';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { getLogger } from '@app/core/logging/logger';
import { segmentsOf } from '@app/core/navigation/paths';
import { AuthService } from '@app/core/session/auth.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { DingtalkEmployeeConfirmComponent } from '../dingtalk-employee-confirm/dingtalk-employee-confirm.component';

/**
 * Signs users in through DingTalk. If the app runs inside DingTalk, each visit to the home tab also asks
 * users to confirm their employee record, until they have done so.
 */
@Injectable({ providedIn: 'root' })
export class DingtalkService {
  private readonly bridge = inject(DingTalkBridge);
  private readonly auth = inject(AuthService);
  private readonly alert = inject(AlertService);
  private readonly popWindow = inject(PopWindowService);
  private readonly router = inject(Router);
  private readonly logger = getLogger('DingtalkService');
  private readonly checks = new Subject<void>();
  private lastWindow: Promise<unknown> = Promise.resolve();

  constructor() {
    this.checks
      .pipe(
        // Each navigation closes the confirmation modal. Wait until it has closed before opening a new one.
        switchMap(() => defer(() => this.lastWindow).pipe(switchMap(() => this.currentUser()))),
        filter(user => !!user?.externalName && !user.confirmed && this.isInHomePage(this.router.url)),
      )
      .subscribe(employeeDetail => {
        const component = DingtalkEmployeeConfirmComponent;
        // While another page opens, the address is still that of the home tab.
        const isWanted = () => this.isInHomePage(this.router.url) && !this.router.currentNavigation();
        this.lastWindow = this.popWindow.show({ component, componentProps: { employeeDetail }, isWanted });
      });
    this.startListenDingtalk();
  }

  isDingTalk(): boolean {
    const { platform } = this.bridge;
    this.logger.info('platform', platform);
    return platform !== 'notInDingTalk';
  }

  /** Requests a sign-in code from DingTalk and passes it to `callback`. Returns false if DingTalk refuses. */
  async getDingTalkCode(corpId: string, callback: (code: string) => void): Promise<boolean> {
    let code: string;
    try {
      code = await this.bridge.requestAuthCode(corpId);
    } catch (error) {
      this.logger.info('requestAuthCode', error);
      const message = `钉钉授权获取失败：corpId: ${corpId}, error: ${textOf(error)}`;
      this.alert.show({ message: escapeHtml(message), buttons: ['确定'] });
      return false;
    }
    callback(code);
    return true;
  }

  startListenDingtalk(): void {
    if (!this.isDingTalk()) return;
    this.router.events
      .pipe(filter(event => event instanceof NavigationEnd))
      .subscribe(({ urlAfterRedirects }) => {
        if (this.isInHomePage(urlAfterRedirects)) this.dingtalkEmployeeConfirm();
      });
  }

  isInHomePage(url: string): boolean {
    const segments = segmentsOf(url);
    return segments.length === 2 && /^(tmc|gp-sk)$/.test(segments[1]);
  }

  dingtalkEmployeeConfirm(): void {
    this.checks.next();
  }

  private currentUser() {
    // Ignore the error: the next visit to the home tab loads the user again.
    return this.auth.currentUser().pipe(catchError(() => EMPTY));
  }
}

function textOf(error: unknown): string {
  if (error instanceof Error) return error.message;
  return typeof error === 'string' ? error : JSON.stringify(error);
}
