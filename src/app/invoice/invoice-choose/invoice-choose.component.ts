/*
 * Shows the user's invoice titles in a sheet and handles choosing, adding and deleting them. The
 * list comes from a stream of `InvoiceService`; the loads started here ignore their answer and
 * handle only failures. A pick goes back through the same service, so the sheet returns no result
 * when it closes.
 */
import { Component, ElementRef, effect, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { Subject, catchError, delay, of, startWith, switchMap } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { isEmptyAnswer } from '@app/core/http/envelope';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { InvoiceItemComponent } from '../invoice-item/invoice-item.component';
import { InvoiceService } from '../invoice.service';
import type { InvoiceTitle } from '../records';

/**
 * The list of the user's invoice titles: the names and taxpayer numbers to which invoices can be made out.
 * The user can choose, add and delete a title.
 */
@Component({
  selector: 'app-invoice-choose',
  imports: [
    SheetHeadComponent,
    ErrorStatusComponent,
    InvoiceItemComponent,
    IonButton,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    MovingRowsDirective,
    ThrottleClickDirective,
  ],
  templateUrl: './invoice-choose.component.html',
  styleUrl: './invoice-choose.component.scss',
  host: { class: 'mvr-sheet' },
})
export class InvoiceChoose {
  /**
   * The id of the title chosen before the sheet was opened, if any.
   */
  readonly selectedInvoiceId = input<string | null>();

  private readonly logger = getLogger('InvoiceChoose');
  private readonly invoices = inject(InvoiceService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly close = injectCloseWindow();
  /**
   * Undefined until the stream emits for the first time.
   */
  protected readonly titles = toSignal(this.invoices.getAllInvoice());
  protected readonly hasFailed = signal(false);
  protected readonly deletions = new RowDeletions();
  /**
   * Each emission loads the titles again, so a retry needs no method of its own.
   */
  protected readonly retries = new Subject<void>();

  constructor() {
    // Loads once at the start and once for each retry, each time after the delay. A new load
    // replaces one that is still running. Errors are caught inside `switchMap`, because an error
    // that reached the outer stream would end it, and later retries would do nothing.
    this.retries
      .pipe(
        startWith(undefined),
        // Loads the invoice titles after the sheet has slid in, so that the animation stays smooth.
        delay(300),
        switchMap(() => {
          this.hasFailed.set(false);
          return this.invoices.getAll().pipe(catchError((error: Error) => this.fail(error)));
        }),
        takeUntilDestroyed(),
      )
      .subscribe();
    // Scrolls to the chosen title once. The effect destroys itself when the titles are there, so a
    // later reload doesn't move the list under the user's finger.
    const scrolled = effect(() => {
      if (!this.titles()) return;
      scrolled.destroy();
      // Waits until the rows have been rendered. If no title is chosen, there is no such element
      // and nothing scrolls.
      setTimeout(() => this.host.querySelector('.chosen')?.scrollIntoView({ block: 'center' }), 200);
    });
  }

  /**
   * Closes the sheet in any case, but reports the title only if it differs from the one chosen
   * before.
   */
  protected pick(title: InvoiceTitle): void {
    void this.close();
    if (title.id !== this.selectedInvoiceId()) this.invoices.select(title);
  }

  /**
   * Ignores a title without an id, which the gateway couldn't identify.
   */
  protected delete({ id }: InvoiceTitle): void {
    if (!id) return;
    this.deletions.run(id, this.invoices.delete(id)).subscribe({
      // A response without an error isn't enough: the gateway reports success with an empty
      // answer, and any other answer counts as a failure.
      next: answer => void this.toast.showToast(isEmptyAnswer(answer) ? '删除成功' : '删除失败!'),
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, 'delete', this.logger);
        // Reloads the invoice titles: the gateway may have deleted this one, and only its response was lost.
        this.invoices.getAll().subscribe({ error: () => undefined });
      },
    });
  }

  /**
   * Waits for the sheet to close before it opens the form, so that the two steps don't overlap.
   */
  protected async add(): Promise<void> {
    await this.close();
    await this.router.push('edit', { queryParams: { mode: 'add' } });
  }

  /**
   * Reports a failed load and replaces the error with a value, so that the stream of retries goes
   * on. `hasFailed` stays true until the next load begins.
   */
  private fail(error: Error) {
    this.logger.warn('getAll', error);
    void this.toast.showToast(`查询失败：${error.message}`);
    this.hasFailed.set(true);
    return of(null);
  }
}
