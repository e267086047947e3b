/*
 * Looks up a legal text by key and renders its title, its content and the developer's name. The
 * key can come from the route's query or from the `type` input, so a parent can choose the text
 * without touching the URL. Both are signals, and `text` follows their changes. `mode` affects
 * only the way back.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { NavService } from '@app/core/navigation/nav.service';
import { RouterService } from '@app/core/navigation/router.service';
import { CustomBackButtonComponent } from '../custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '../title-bar/title-bar.component';
import { privacyPolicy } from './privacy-policy';
import { railAgreement } from './rail-agreement';
import { serviceAgreement } from './service-agreement';
import { type StatementText, developerName } from './statement-text';

/**
 * The keys are the values of `type`. They are `unknown` because a query parameter may be missing
 * or an array, and such a key simply finds nothing.
 */
const statements = new Map<unknown, StatementText>([
  ['privacy', privacyPolicy],
  ['statement', serviceAgreement],
  ['protocol', railAgreement],
]);

/**
 * Shows one of the app's legal texts, such as the privacy policy. Opened as a page (`statement?type=…`) or in
 * a modal.
 */
@Component({
  selector: 'app-special-statement',
  imports: [CustomBackButtonComponent, IonContent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="text().title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="goBack()" />
    </ion-header>
    <ion-content>
      <p class="content" tabindex="0">{{ text().content }}</p>
      <h2 class="mvr-note">开发者: {{ developerName }}</h2>
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: var(--mvr-card);
    }
    .content {
      margin: 16px;
      font-size: 15px;
      line-height: 1.7;
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
    h2 {
      margin: 24px 16px calc(24px + var(--mvr-safe-bottom));
      font-weight: 400;
    }
  `,
})
export class SpecialStatementComponent {
  private readonly router = inject(RouterService);
  private readonly stack = inject(NavService);
  /**
   * Undefined until the parameters first arrive, hence the `?.` in `text`.
   */
  private readonly query = toSignal(inject(ActivatedRoute).queryParams);

  readonly type = input<string>();
  /** "modal" if the text is shown in a modal. */
  readonly mode = input<string>();

  /**
   * The query comes first: `?type=statement` with the input "protocol" gives the service
   * agreement. A key that isn't in the map counts as absent, so `?type=other` still lets the input
   * decide.
   */
  protected readonly text = computed(
    () => statements.get(this.query()?.['type']) ?? statements.get(this.type()) ?? privacyPolicy,
  );
  protected readonly developerName = developerName;

  protected goBack(): void {
    // In a modal, close only this text. `router.back()` would close the page below the modal.
    void (this.mode() === 'modal' ? this.stack.pop(this.stack.nav) : this.router.back());
  }
}
