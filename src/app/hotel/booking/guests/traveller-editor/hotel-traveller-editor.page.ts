/*
 * Saves the name of a frequent traveller, as an update of an existing record or as a new one. When
 * editing, the form starts from the record that the opening page left in the shared service.
 * `save()` merges the typed names into that record and `send()` chooses the request. After a
 * successful update the record is published through the same service; after a failure the page
 * stays open for another try.
 */
import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircle } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { mayBeSaved } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { NameLanguageComponent } from '@app/people/fields/name-language/name-language.component';
import type { FrequentTraveller } from '@app/people/records';
import { TravellerNameTipsComponent } from '@app/people/travellers/traveller-name-tips/traveller-name-tips.component';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { shownError } from '@app/shared/format/forms/error-texts';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelTravellerService } from '../hotel-traveller.service';
import { type GuestNameForm, namedTraveller, needLanguage, newGuestNameForm } from './guest-name-form';

/** Adds or edits a frequent traveller. A hotel stay needs only the name. */
@Component({
  selector: 'app-hotel-traveller-editor',
  imports: [
    FormItemComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonIcon,
    NameLanguageComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
    TravellerNameTipsComponent,
  ],
  templateUrl: './hotel-traveller-editor.page.html',
  styles: `
    .tip {
      display: flex;
      gap: 6px;
      margin: 0;
      padding: 10px 16px;
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 13px;
    }
    ion-icon {
      flex: none;
      margin-top: 3px;
    }
    form {
      margin: var(--mvr-gap);
    }
  `,
})
export class HotelTravellerEditorPage {
  private readonly logger = getLogger('HotelTravellerEditorPage');
  private readonly travellers = inject(TravellerService);
  private readonly guestData = inject(HotelTravellerService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly leave = injectLeavePage();

  protected readonly isEditMode = inject(ActivatedRoute).snapshot.queryParams['mode'] !== 'add';
  /**
   * A record left in the service by an earlier edit must not fill the form of a new traveller, so
   * add mode ignores it. The record is read once: `save()` merges into the one that filled the
   * form, even if the service's field changes meanwhile.
   */
  private readonly editTraveller = this.isEditMode ? this.guestData.editTraveller : undefined;
  protected readonly form = newGuestNameForm(this.editTraveller);
  /**
   * Has to start as true, because `newGuestNameForm` begins with the rules for a Chinese name.
   */
  protected readonly isCnInputMode = signal(true);
  protected readonly isShowTips = signal(false);
  /**
   * True while the traveller is being saved. It stays true after a success, so that a second tap while the
   * page closes doesn't create the traveller twice.
   */
  private isSaving = false;
  /**
   * Travellers whose save request got no response. The gateway may have saved them, so they must not be
   * created again without a check.
   */
  private readonly unsure: FrequentTraveller[] = [];

  constructor() {
    addIcons({ alertCircle });
    injectFormView(this.form);
  }

  /**
   * The error key is `name` for each of the three controls, so the caller supplies the text that
   * suits the field.
   */
  protected errorOf(name: keyof GuestNameForm['controls'], patternText: string): string {
    return shownError(this.form.controls[name], { name: patternText });
  }

  protected setLanguage(isChinese: boolean): void {
    this.isCnInputMode.set(isChinese);
    // Moves the validators to the fields of the chosen language. After a switch to English,
    // `nameCn` has none, so an empty or half-typed Chinese name no longer blocks saving.
    needLanguage(this.form, isChinese);
  }

  protected save(): void {
    if (this.isSaving) return;
    // Returns before `isSaving` is set, so the user can correct the fields and tap again.
    if (this.form.invalid) return this.form.markAllAsTouched();
    this.isSaving = true;
    // One object serves the whole attempt: it is sent, published after an edit, or remembered
    // after an unclear failure. In add mode there is no stored record to merge, so it holds just
    // the names.
    const traveller = namedTraveller(this.form, this.isCnInputMode(), this.editTraveller);
    this.loading.cover(this.isEditMode ? '正在保存···' : '正在添加···', this.send(traveller)).subscribe({
      next: () => {
        // Subscribers receive the record as it was sent, not the gateway's answer. A new traveller
        // isn't published here.
        if (this.isEditMode) this.guestData.updateEditEmployee(traveller);
        else void this.toast.showToast('添加常用旅客成功');
        void this.leave();
      },
      error: (error: unknown) => {
        this.isSaving = false;
        // Keeps the record for the next tap. If the first creation ends without a response, the
        // second attempt passes a list with that one traveller. Failed updates may be added too,
        // but `send()` uses the list only for creations.
        if (mayBeSaved(error)) this.unsure.push(traveller);
        BusinessErrorHandler.handleError(error, this.isEditMode ? 'update' : 'create', this.logger);
      },
    });
  }

  private send(traveller: FrequentTraveller): Observable<unknown> {
    return this.isEditMode
      ? this.travellers.update(traveller)
      : this.travellers.createUnlessSaved(traveller, this.unsure, false);
  }
}
