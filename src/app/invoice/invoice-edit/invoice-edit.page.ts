import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Observable, concatMap, filter, of } from 'rxjs';
import { InvoiceTitleType } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError, mayBeSaved } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { required, trimmed } from '@app/shared/format/forms/blanks';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { InvoiceTypeNamePipe } from '@app/shared/format/pipes/invoice-type-name.pipe';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { listErrorTexts } from '@app/shared/format/forms/error-texts';
import { injectFormView } from '@app/shared/ui/form-view';
import { CustomerInvoiceHttpService } from '../customer-invoice-http.service';
import { InvoiceNoticeComponent } from '../invoice-notice/invoice-notice.component';
import { InvoiceService } from '../invoice.service';
import type { InvoiceTitle } from '../records';
import { isSameTitle, refusalText, registrationNoErrors } from '../title-rules';

/** Adds or edits an invoice title: the name and taxpayer number of a buyer. */
@Component({
  selector: 'app-invoice-edit',
  imports: [
    CommonInputRowComponent,
    InvoiceNoticeComponent,
    InvoiceTypeNamePipe,
    IonButton,
    IonContent,
    IonFooter,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './invoice-edit.page.html',
  styleUrl: './invoice-edit.page.scss',
})
export class InvoiceEditPage {
  private readonly logger = getLogger('InvoiceEditPage');
  private readonly http = inject(CustomerInvoiceHttpService);
  private readonly invoices = inject(InvoiceService);
  private readonly leave = injectLeavePage();
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  protected readonly kinds = Object.values(InvoiceTitleType);
  protected readonly errorTexts = listErrorTexts;
  /**
   * Whether the page adds a new invoice title instead of editing one. The title to edit is passed in memory,
   * so it is missing after the browser has reloaded the page, which then adds a new one.
   */
  protected readonly isAdd = this.params['mode'] === 'add' || !this.params['invoice'];
  protected readonly form = new FormGroup({
    id: new FormControl<string | null>(null),
    type: new FormControl<InvoiceTitleType>('Corporation', { nonNullable: true }),
    title: new FormControl('', { nonNullable: true, validators: required }),
    registrationNo: new FormControl('', {
      nonNullable: true,
      validators: ({ value }) => registrationNoErrors(this.type, value),
    }),
    defaulted: new FormControl(false, { nonNullable: true }),
  });
  /**
   * Whether the invoice title is being saved. Stays true after a success: a tap while the page closes must
   * not create the invoice title twice.
   */
  private isSaving = false;
  /** Invoice titles whose request got no response: the gateway may have saved them. */
  private readonly unsure: InvoiceTitle[] = [];

  constructor() {
    const { type, registrationNo } = this.form.controls;
    type.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => registrationNo.updateValueAndValidity());
    injectFormView(this.form);
    if (!this.isAdd) this.form.patchValue(this.params['invoice']);
    this.invoices
      .watchUpdate()
      .pipe(
        filter(({ id }) => !!id && id === this.form.value.id),
        takeUntilDestroyed(),
      )
      .subscribe(title => this.form.patchValue(title));
  }

  protected get type(): InvoiceTitleType {
    // `form` is still undefined when its validators run for the first time.
    return this.form?.controls.type.value ?? 'Corporation';
  }

  protected toggleDefault(): void {
    const { defaulted } = this.form.controls;
    defaulted.setValue(!defaulted.value);
  }

  protected confirm(): void {
    if (this.isSaving) return;
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      return;
    }
    this.isSaving = true;
    const title = trimmed(this.form.getRawValue());
    this.loading.cover('正在保存...', this.save(title)).subscribe({
      next: () => this.finish(title),
      error: (error: unknown) => this.showFailure(error, title),
    });
  }

  private save(title: InvoiceTitle): Observable<unknown> {
    if (!this.isAdd) return this.update(title);
    return this.unsure.length ? this.addUnlessSaved(title) : this.http.create(title);
  }

  private update(title: InvoiceTitle): Observable<unknown> {
    const updated = this.http.update(title);
    return title.defaulted ? updated.pipe(concatMap(() => this.http.setDefaulted(title.id ?? ''))) : updated;
  }

  private addUnlessSaved(title: InvoiceTitle): Observable<unknown> {
    return this.invoices.getAll().pipe(
      concatMap(page => {
        const known = page?.content ?? [];
        const saved = known.find(one => isSameTitle(one, title));
        // An earlier attempt may have saved the invoice title although its response was lost. If the user has
        // corrected the form since then, update the saved invoice title instead of creating a second one.
        const corrected = saved ?? known.find(one => this.unsure.some(sent => isSameTitle(one, sent)));
        if (!corrected) return this.http.create(title);
        if (!saved) return this.update({ ...title, id: corrected.id });
        const isDefaultDue = title.defaulted && !saved.defaulted;
        return isDefaultDue ? this.http.setDefaulted(saved.id ?? '') : of(saved);
      }),
    );
  }

  private finish(title: InvoiceTitle): void {
    if (this.isAdd) this.invoices.select(title);
    else this.invoices.updateInvoice(title);
    void this.leave();
    if (this.isAdd || title.defaulted) void this.toast.showToast('发票保存成功');
  }

  private showFailure(error: unknown, title: InvoiceTitle): void {
    this.isSaving = false;
    if (mayBeSaved(error)) this.unsure.push(title);
    if (!isBusinessError(error)) return;
    this.logger.warn(this.isAdd ? 'createInvoice' : 'editInvoice', error);
    void this.toast.showToast(refusalText(error.code, error.message));
  }
}
