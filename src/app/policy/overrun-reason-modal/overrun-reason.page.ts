/*
 * Collects up to four reasons in one form and returns them to the opener on confirmation. The
 * inputs come in three groups: lists of reasons, flags for violated rules, and texts entered
 * earlier. `rows` joins a flag with its list and the name of its form control, and the template
 * draws one field per row. `ngOnInit` fills in the earlier texts, and `confirm` closes the window
 * with the values of all four controls, whether shown or not.
 */
import { Component, ElementRef, OnInit, computed, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { getLogger } from '@app/core/logging/logger';
import type { OverrunReasonTexts } from '@app/flight/shared/booking-records';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import type { OverrunReasonOptions } from '../records';
import { ReasonWindowComponent } from '../reason-choice/reason-window.component';
import { OverrunReasonItemComponent } from './overrun-reason-item.component';

/**
 * A function, because each field needs a control of its own. With `nonNullable`, a reset returns
 * to `undefined` instead of null.
 */
const reason = () => new FormControl<string | undefined>(undefined, { nonNullable: true });

/**
 * A sheet in which the user gives the reasons for booking flights that violate the travel policy: one for
 * each rule violated.
 */
@Component({
  selector: 'app-overrun-reason-modal',
  imports: [OverrunReasonItemComponent, ReactiveFormsModule, ReasonWindowComponent],
  template: `
    <app-reason-window (confirmed)="confirm()">
      <form [formGroup]="form">
        @for (row of rows(); track row.control) {
          <app-overrun-reason-item
            [formControlName]="row.control"
            [class.missing]="!form.get(row.control)?.value"
            [title]="row.title"
            [reasonOptions]="row.options"
          />
        }
      </form>
    </app-reason-window>
  `,
  host: { class: 'mvr-sheet' },
})
export class OverrunReasonPage implements OnInit {
  private readonly logger = getLogger('OverrunReasonPage');
  private readonly closeWindow = injectCloseWindow();
  /**
   * Limits the search for a missing reason to this sheet, not the whole page.
   */
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /**
   * An undefined list removes the row even if the rule is violated. An empty object is truthy and
   * keeps it.
   */
  readonly flightOverrunPriceReason = input<OverrunReasonOptions>();
  readonly flightOverrunDiscountReason = input<OverrunReasonOptions>();
  readonly flightOverrunPreDaysReason = input<OverrunReasonOptions>();
  readonly flightOverrunDepartureTimeLimitReason = input<OverrunReasonOptions>();
  /**
   * Defaults to false, so a rule that the opener doesn't mention gets no row.
   */
  readonly isLowPriceViolation = input(false);
  readonly isDiscountViolation = input(false);
  readonly isPreDaysViolation = input(false);
  readonly isDepartureTimeLimit = input(false);
  /**
   * The four text inputs have the same names as the form controls, and the result of the sheet
   * uses these names as keys.
   */
  readonly lowPriceReasonText = input<string>();
  readonly overrunDiscountReasonText = input<string>();
  readonly preDaysReasonText = input<string>();
  readonly departureTimeLimitReasonText = input<string>();

  /**
   * All four controls exist from the start, even for rows that aren't shown. Their names must
   * match `control` in `rows`, since the template looks them up by that string.
   */
  protected readonly form = new FormGroup({
    lowPriceReasonText: reason(),
    overrunDiscountReasonText: reason(),
    preDaysReasonText: reason(),
    departureTimeLimitReasonText: reason(),
  });

  /** The form has a row for each violated rule for which the organisation lists reasons. */
  protected readonly rows = computed(() =>
    [
      {
        isBroken: this.isLowPriceViolation(),
        options: this.flightOverrunPriceReason(),
        control: 'lowPriceReasonText',
        title: '因您未选择最低价格航班，请您选择原因：',
      },
      {
        isBroken: this.isDiscountViolation(),
        options: this.flightOverrunDiscountReason(),
        control: 'overrunDiscountReasonText',
        title: '因您未选择最低折扣航班，请您选择原因：',
      },
      {
        isBroken: this.isPreDaysViolation(),
        options: this.flightOverrunPreDaysReason(),
        control: 'preDaysReasonText',
        title: '因您未提前预订航班，请您选择原因：',
      },
      {
        isBroken: this.isDepartureTimeLimit(),
        options: this.flightOverrunDepartureTimeLimitReason(),
        control: 'departureTimeLimitReasonText',
        title: '因您未选择指定时段航班，请您选择原因：',
      },
    ].filter(({ isBroken, options }) => isBroken && options),
  );

  /**
   * The inputs have no values yet in the constructor, so the form is filled here. The rows aren't
   * in the DOM at this point either, which is why the scrolling below waits 200 ms.
   */
  ngOnInit(): void {
    // A text that wasn't passed sets its control to `undefined`. Its row, like one with an empty
    // string, then gets the class `missing`.
    this.form.patchValue({
      lowPriceReasonText: this.lowPriceReasonText(),
      overrunDiscountReasonText: this.overrunDiscountReasonText(),
      preDaysReasonText: this.preDaysReasonText(),
      departureTimeLimitReasonText: this.departureTimeLimitReasonText(),
    });
    // If the sheet opens again because a reason is missing, scrolls to the row that lacks it.
    setTimeout(() => this.host.querySelector('.missing')?.scrollIntoView({ block: 'nearest' }), 200);
  }

  /**
   * Closes the sheet even if a row is still empty; completeness isn't checked here.
   */
  protected confirm(): void {
    // Includes the controls without a row. If only the price rule is violated, the other three
    // still return the texts that were passed in.
    const reasons: OverrunReasonTexts = this.form.getRawValue();
    this.logger.info('confirm', reasons);
    void this.closeWindow(reasons);
  }
}
