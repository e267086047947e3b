import { Component, OnInit, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { EMPTY, catchError, map } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { CorpHotelPolicyService } from '../corp-product-policy.service';
import { ReasonChoiceComponent, isReasonAllowed } from '../reason-choice/reason-choice.component';
import { ReasonWindowComponent } from '../reason-choice/reason-window.component';

/**
 * A sheet in which the user gives the reason for booking a hotel that is more expensive than the policy
 * allows.
 */
@Component({
  selector: 'app-hotel-overrun-reason-modal',
  imports: [ReactiveFormsModule, ReasonChoiceComponent, ReasonWindowComponent],
  template: `
    <app-reason-window (confirmed)="confirm()">
      <app-reason-choice
        keepsText
        placeholder="输入超标原因"
        [rows]="4"
        [options]="options()"
        [formControl]="reason"
      />
    </app-reason-window>
  `,
  host: { class: 'mvr-sheet' },
})
export class HotelOverrunReasonModalComponent implements OnInit {
  private readonly toast = inject(ToastService);
  private readonly closeWindow = injectCloseWindow();
  private readonly logger = getLogger('HotelOverrunReasonModalComponent');

  readonly overPriceReasonText = input('');

  protected readonly reason = new FormControl<string | undefined>(undefined, { nonNullable: true });
  protected readonly options = toSignal(
    inject(CorpHotelPolicyService)
      .getOverrunReasonList()
      .pipe(
        map(options => options ?? {}),
        // The sheet stays open without a list of reasons. It loads the list again when the user reopens it.
        catchError((error: unknown) => {
          BusinessErrorHandler.handleError(error, 'getOverrunReasonList', this.logger);
          return EMPTY;
        }),
      ),
  );

  ngOnInit(): void {
    this.reason.setValue(this.overPriceReasonText() || undefined);
  }

  protected confirm(): void {
    const overrunReason = this.reason.value;
    // A reason that the user chose earlier may no longer be on the list.
    if (overrunReason?.trim() && isReasonAllowed(this.options(), overrunReason)) {
      void this.closeWindow({ overrunReason });
    } else void this.toast.showToast('请选择或输入原因');
  }
}
