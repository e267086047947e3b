/*
 * Creates a frequent traveller or edits a stored one, depending on the query parameter `isAdd`. In
 * edit mode the record is loaded, copied into the form and kept in `stored`, from which saving
 * takes the data that the form doesn't show. While the user types a Chinese name, the page fills
 * in the English name but keeps spellings that still fit. Saving validates the form, sends one
 * record, publishes it through `TravellerService` and leaves the page. A bank chosen on the child
 * page is collected when this page is entered again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, Injector, afterNextRender, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { addIcons } from 'ionicons';
import { helpCircleOutline } from 'ionicons/icons';
import { Observable, delay, filter, take } from 'rxjs';
import { injectFormView } from '@app/shared/ui/form-view';
import { selected_bank_key } from '@app/core/constants/cache-keys';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isRefusal, mayBeSaved } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { dayFromToday } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { HasErrorPipe } from '@app/shared/format/pipes/has-error.pipe';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import type { FrequentTraveller } from '../../records';
import { TravellerNameTipsComponent } from '../traveller-name-tips/traveller-name-tips.component';
import { TravellerService } from '../traveller.service';
import { TravellerDocsComponent } from './traveller-docs.component';
import {
  englishNamesFor,
  fillForm,
  hasName,
  newTravellerForm,
  spelledNameOf,
  travellerOf,
} from './traveller-form';

@Component({
  selector: 'app-frequent-traveller-editor',
  imports: [
    AsyncPipe,
    BankCnNamePipe,
    CommonInputRowComponent,
    DateFieldComponent,
    DictSelectComponent,
    FormItemComponent,
    ErrorStatusComponent,
    HasErrorPipe,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonSkeletonText,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
    TravellerDocsComponent,
    TravellerNameTipsComponent,
  ],
  templateUrl: './frequent-traveller-editor.page.html',
  styleUrl: './frequent-traveller-editor.page.scss',
})
export class FrequentTravellerEditorPage {
  private readonly logger = getLogger('FrequentTravellerEditorPage');
  private readonly travellers = inject(TravellerService);
  private readonly auth = inject(AuthService);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly leave = injectLeavePage();
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  /**
   * Needed by `takeUntilDestroyed` in methods that run outside the injection context, where it
   * can't find the `DestroyRef` itself.
   */
  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);
  private readonly content = viewChild.required(IonContent);
  /**
   * A snapshot, read once when the page is created. The initialisers of `isAddMode` and `state`
   * depend on it, so these fields must stay in this order.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  protected readonly isAddMode = isTrue(this.params['isAdd']);
  /**
   * A new traveller needs no loading, so add mode starts as ready. `save` does nothing in the
   * other two states.
   */
  protected readonly state = signal<'loading' | 'ready' | 'failed'>(this.isAddMode ? 'ready' : 'loading');
  /** Why the gateway has refused to load the traveller. Empty after other failures. */
  protected readonly refusal = signal('');
  protected readonly isGpSk = signal(false);
  /**
   * Whether to show the error for an incomplete name. True after the user has tried to save the traveller
   * without a complete name.
   */
  protected readonly showsNameError = signal(false);
  /**
   * The template can reach only members of the class, so the imported function is exposed here.
   */
  protected readonly hasName = hasName;
  protected readonly isShowTips = signal(false);
  protected readonly form = newTravellerForm();
  private readonly view = injectFormView(this.form);
  protected readonly firstBirthday = dayFromToday(0, -150);
  protected readonly lastBirthday = chineseToday();
  /**
   * The record as loaded. Stays undefined in add mode and until loading has succeeded.
   */
  private stored?: FrequentTraveller;
  /** The Chinese name whose pinyin the form shows as the English name. */
  private spelledName = '';
  /**
   * True from the tap on the save button until the page closes or saving fails. Without this, a second tap
   * would create the traveller twice.
   */
  private isSaving = false;
  /** Travellers whose create response was lost. The gateway may have saved them. */
  private readonly unsure: FrequentTraveller[] = [];

  constructor() {
    addIcons({ helpCircleOutline });
    this.form.controls.nameCn.valueChanges
      .pipe(
        // `valueChanges` also emits when only an error message appears. The Chinese name is then the same as
        // before, and must not replace an English name that the user has corrected.
        filter(name => name !== this.spelledName),
        takeUntilDestroyed(),
      )
      .subscribe(name => this.spell(name));
    if (!this.isAddMode) this.load();
  }

  /**
   * Ionic calls this whenever the page is about to be shown, including the return from the bank
   * list, when the constructor doesn't run again. With `take(1)`, repeated visits don't pile up
   * subscriptions.
   */
  ionViewWillEnter(): void {
    this.auth
      .checkType('GovernmentSK')
      .pipe(take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe(isGpSk => {
        this.isGpSk.set(isGpSk);
        if (isGpSk) this.takeChosenBank();
      });
  }

  /**
   * Sets the state back to loading first, so it can also run again after a failure.
   */
  protected load(): void {
    this.state.set('loading');
    this.travellers
      .getFrequentTraveller({ id: this.params['id'] })
      // Fills the form after the page transition, which would stutter otherwise.
      .pipe(delay(550), takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: traveller => {
          this.stored = traveller;
          // Emits no event for the Chinese name, so `spell` doesn't run and the stored English
          // name stays. `spelledName` has to be set by hand afterwards. The state becomes ready
          // last, so that an unfilled form can't be saved.
          fillForm(this.form, traveller);
          this.spelledName = this.form.controls.nameCn.value;
          this.state.set('ready');
        },
        // `delay` holds back values but not errors, so a failure appears at once.
        error: (error: unknown) => {
          this.logger.warn('getFrequentTraveller', error);
          this.refusal.set(isRefusal(error) ? error.message : '');
          this.state.set('failed');
        },
      });
  }

  /**
   * Updates the English name after a change of the Chinese name. If the surname was corrected to
   * SOON and 孙晓岚 becomes 孙晓, the unchanged 孙 keeps SOON, while 晓 is spelled XIAO.
   */
  private spell(typed: string): void {
    const nameCn = typed.trim();
    const { surnameEn, givenNameEn } = this.form.getRawValue();
    const shown = { nameCn: this.spelledName, surnameEn, givenNameEn };
    // The order sets the priority: what the form shows now, including corrections, comes before
    // the stored spelling. The stored one helps when a name is changed and then typed again as it
    // was.
    const names = englishNamesFor(nameCn, shown, ...(this.stored ? [spelledNameOf(this.stored)] : []));
    // Names of fewer than two characters give no spelling. The English name and `spelledName` then
    // stay as they are, so emptying the field doesn't erase the English name.
    if (!names) return;
    this.spelledName = nameCn;
    this.form.patchValue(names);
  }

  protected openBanks(): void {
    void this.router.push('bank');
  }

  /**
   * Waits for the next render, because content that was added just now isn't in the DOM yet and
   * the page would scroll to the old end. The injector is passed since this runs outside the
   * injection context.
   */
  protected scrollToEnd(): void {
    afterNextRender(() => void this.content().scrollToBottom(300), { injector: this.injector });
  }

  protected save(): void {
    if (this.state() !== 'ready' || this.isSaving) return;
    FormUtils.markFormAsTouched(this.form);
    // No validator of the form demands a name, so this is checked separately. A Chinese name is
    // enough, and so are an English surname and given name together.
    this.showsNameError.set(!hasName(this.form));
    if (this.form.invalid || this.showsNameError()) return this.view.showFirstError();

    this.isSaving = true;
    // Built once, so that the record sent, the one published and the one remembered in `unsure`
    // are the same.
    const traveller = travellerOf(this.form, this.stored);
    this.loading.cover('正在保存...', this.send(traveller)).subscribe({
      next: answer => {
        void this.toast.showToast(this.isAddMode ? '添加成功!' : '更新成功!');
        // In add mode the form's `id` is empty, and the gateway's answer is the new id. Listeners
        // need the record with that id.
        const saved = this.isAddMode ? { ...traveller, id: answer as string } : traveller;
        // Published for new and changed travellers alike, whereas `created$` is for new ones only.
        // Both happen before the page closes.
        this.travellers.updateTravller$.next(saved);
        if (this.isAddMode) this.travellers.created$.next(saved);
        void this.leave();
      },
      error: (error: unknown) => {
        this.isSaving = false;
        // The outcome is unknown here, so the record is kept for the next attempt. `send` then
        // passes it to `createUnlessSaved` together with the new one.
        if (mayBeSaved(error)) this.unsure.push(traveller);
        BusinessErrorHandler.handleError(error, this.isAddMode ? 'create' : 'update', this.logger);
      },
    });
  }

  private send(traveller: FrequentTraveller): Observable<unknown> {
    return this.isAddMode
      ? this.travellers.createUnlessSaved(traveller, this.unsure)
      : this.travellers.update(traveller);
  }

  /**
   * Puts the chosen bank into the form, so that `travellerOf` sends it along with the other
   * fields.
   */
  private takeChosenBank(): void {
    this.pageData
      .take<string>(selected_bank_key)
      .subscribe(bin => this.form.patchValue({ verifyIdentityBankCode: bin }));
  }
}
