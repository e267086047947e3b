/*
 * Offers the ways to register below the sign-in form. The two buttons stay in the app and hand
 * their `RegisterScene` to the register page through the URL, while the link for companies opens
 * an outside page in a new tab. The buttons depend on `isInvited` and the link on `isMobile`, so
 * an invited user on a mobile device sees none of them.
 */
import { Component, inject, input } from '@angular/core';
import { environment } from '@app/core/config/environment';
import { PlatformService } from '@app/core/navigation/platform.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { RegisterScene } from '../records';

@Component({
  selector: 'app-register-links',
  imports: [ThrottleClickDirective],
  template: `
    @if (!isInvited()) {
      <button class="mvr-plain-button" type="button" (throttleClick)="register(scenes.SK)">
        普通个人注册
      </button>
    }
    @if (!isMobile) {
      <a class="mvr-plain-button" [href]="corpRegisterUrl" target="_blank" rel="noopener">砚川企业注册</a>
    }
    @if (!isInvited()) {
      <button class="mvr-plain-button" type="button" (throttleClick)="register(scenes.GovernmentSK)">
        公务员注册
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: 20px;
    }
    .mvr-plain-button {
      padding: 0;
      color: var(--mvr-text-2);
      font-size: 12px;
      line-height: 44px;
      text-decoration: none;
      white-space: nowrap;
    }
  `,
})
export class RegisterLinksComponent {
  private readonly router = inject(RouterService);

  /**
   * True if an invitation link has opened the app. The links to register as a private person or a civil
   * servant are then hidden, because the user joins the organisation that invited them.
   */
  readonly isInvited = input(false);

  /**
   * Templates can reach only members of the class, so the constant is exposed here.
   */
  protected readonly scenes = RegisterScene;
  protected readonly isMobile = inject(PlatformService).isMobile;
  protected readonly corpRegisterUrl = environment.miniCorpRegisterUrl;

  /**
   * The scene travels as the query parameter `entry`: `register(scenes.SK)` opens
   * `/auth/register?entry=SK`. A change of the name must also be made where the register page
   * reads it.
   */
  protected register(entry: RegisterScene): void {
    void this.router.navigateForward('/auth/register', false, { queryParams: { entry } });
  }
}
