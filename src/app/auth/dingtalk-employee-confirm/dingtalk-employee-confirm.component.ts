/*
 * Shows an employee record in a modal and offers two ways on: confirming it at once with a
 * request, or going to the page where it can be edited. The record comes in through an input, and
 * the displayed name is computed from it. Closing runs through one shared function, called after a
 * successful confirmation or a tap beside the notice.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { LoginUser } from '@app/core/session/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { EmployeeConfirmHttpService } from '../employee-confirm-http.service';

/**
 * Asks a user who comes from DingTalk whether the shown employee record is theirs. If it isn't, the user can close
 * the modal with "back" or a tap beside it.
 */
@Component({
  selector: 'app-dingtalk-employee-confirm',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <section class="mvr-notice">
      <img class="mvr-notice-badge" src="assets/imgs/default/modal-icon-message.png" alt="" />
      @if (employeeDetail(); as employee) {
        <div class="employee">
          <p>钉钉姓名：{{ employee.externalName }}</p>
          <p>真实姓名：{{ employeeName() }}</p>
          <p>部门：{{ employee.departmentName }}</p>
        </div>
      }
      <footer>
        <ion-button fill="outline" (throttleClick)="confirmImmediately()">确认</ion-button>
        <ion-button (throttleClick)="toDingtalkEmployeeModify()">确认并完善信息</ion-button>
      </footer>
    </section>
  `,
  styles: `
    .employee {
      overflow-y: auto;
      margin: 8px 20px 0;
      padding: 10px 14px;
      border-radius: 10px;
      background: var(--mvr-page);
      overflow-wrap: anywhere;
    }
    p {
      margin: 6px 0;
    }
    footer {
      display: flex;
      gap: 10px;
      padding: 20px;
    }
    ion-button {
      flex: 1 1 auto;
      font-size: 15px;
      --padding-start: 12px;
      --padding-end: 12px;
    }
  `,
  host: { class: 'mvr-overlay', '(click)': 'tapOverlay($event)' },
})
export class DingtalkEmployeeConfirmComponent {
  private readonly http = inject(EmployeeConfirmHttpService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);
  private readonly logger = getLogger('DingtalkEmployeeConfirmComponent');
  private readonly close = injectCloseWindow();

  /**
   * Without a record the template leaves out the employee block, but keeps both buttons.
   */
  readonly employeeDetail = input<LoginUser>();
  /**
   * The Chinese name takes precedence: 林 and 晓 give 林晓, and a missing given name adds nothing.
   * Without a Chinese surname, LIN and XIAO give LIN/XIAO.
   */
  protected readonly employeeName = computed(() => {
    const { surnameCn, givenNameCn, surnameEn, givenNameEn } = this.employeeDetail() ?? {};
    if (surnameCn) return surnameCn + (givenNameCn ?? '');
    // Dropping empty parts avoids a stray slash: LIN alone stays LIN, and with no record the
    // result is empty.
    return [surnameEn, givenNameEn].filter(Boolean).join('/');
  });

  /**
   * Taps on the notice bubble up to the host as well. Only if target and currentTarget are the
   * same did the tap hit the host itself.
   */
  protected tapOverlay({ target, currentTarget }: Event): void {
    if (target === currentTarget) void this.close();
  }

  /**
   * The modal closes only once the request has succeeded. After an error the record stays on
   * screen, and the user can confirm again.
   */
  protected confirmImmediately(): void {
    this.loading.cover('确认中', this.http.confirmImmediately()).subscribe({
      next: () => void this.close(),
      error: (error: unknown) => BusinessErrorHandler.handleError(error, 'confirmImmediately', this.logger),
    });
  }

  /**
   * Opens the page on which the user corrects their employee record. Saving the record there also confirms
   * that it is theirs. The navigation closes this modal.
   */
  protected toDingtalkEmployeeModify(): void {
    // No confirmImmediately request goes out first, as saving on that page does its work.
    void this.router.push('dingtalk-employee-editor');
  }
}
