/*
 * Keeps the document fields of a passenger form consistent with the nationality, the journey and
 * the passenger's stored documents. The constructor links the form to the list of stored choices
 * and to the expiry date. After a change of nationality, checkAfter asks the server which types
 * are allowed and clears a type that isn't among them. For a choice by hand, selectDoc loads the
 * same answer together with the dictionary, opens a picker and writes the result to the form. That
 * write changes the number, so it passes through the constructor's subscription too.
 */
import { DestroyRef, type Signal, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  EMPTY,
  type Observable,
  catchError,
  distinctUntilChanged,
  firstValueFrom,
  forkJoin,
  map,
  switchMap,
  take,
} from 'rxjs';
import { DocType } from '@app/core/constants/documents';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { isBusinessError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import type { TravellerDoc } from '@app/people/records';
import { docsToChoose, expiryForNumber } from '@app/shared/format/documents/travel-document';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { PopPickerComponent } from '@app/shared/ui/pop-picker/pop-picker.component';
import { PassengerDocHttpService } from '../../passenger-doc-http.service';
import { type Journey, allowedDocsOf, docRequirementsAbroad } from '../doc-requirements';
import { type PassengerForm, documentFor } from './passenger-form';

/** Error code: the search result with the chosen flights has expired. */
const offersExpired = 2;

/** The document types that a passenger may use for the booked flights. Create it in an injection context. */
export class PassengerDocuments {
  private readonly logger = getLogger('CommonPassengerEditorPage');
  private readonly http = inject(PassengerDocHttpService);
  private readonly dictionary = inject(DictionaryService);
  private readonly search = inject(CommonFlightSearchService);
  private readonly router = inject(RouterService);
  private readonly popWindow = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * True from the start of loading until the picker has closed, so that a second tap can't open
   * another picker.
   */
  private isPicking = false;
  /** The passenger's stored documents of the chosen type that are valid for the whole journey. */
  readonly choices: Signal<TravellerDoc[]>;

  constructor(
    private readonly form: PassengerForm,
    private readonly journey: () => Journey,
    /** The stored documents of the passenger. */
    private readonly stored: readonly TravellerDoc[],
  ) {
    // Starts as an empty text whatever the form holds, so create the object before filling in the
    // form; otherwise choices doesn't know the type until it next changes.
    const kind = toSignal(form.controls.docType.valueChanges, { initialValue: '' });
    this.choices = computed(() => docsToChoose(stored, docRequirementsAbroad(journey(), [kind()])));
    // The control emits before the group's own value is updated, so the handler uses getRawValue,
    // which reads the controls directly. A patch sets its fields in the order of its keys: a date
    // listed after docNo overrides the one set here, and docType must come before docNo for the
    // lookup to use the new type.
    form.controls.docNo.valueChanges.pipe(distinctUntilChanged(), takeUntilDestroyed()).subscribe(() => {
      const { docExpiredDate, ...document } = form.getRawValue();
      form.patchValue({ docExpiredDate: expiryForNumber(stored, document, docExpiredDate) });
    });
  }

  /**
   * Checks the passenger's document each time the user chooses another nationality (`nation$`). If people of
   * this nationality can't use the document for the booked flights, clears the document and shows a message.
   */
  checkAfter(nation$: Observable<string>): void {
    // switchMap drops the answer for an earlier nationality when a newer one is chosen. Errors are
    // caught inside it, because an error that reached the outer stream would end the checks for
    // later nationalities.
    nation$
      .pipe(
        switchMap(countryCode =>
          this.getAllowed(countryCode).pipe(
            catchError((error: unknown) => {
              this.logger.warn('getPassengerAvailableDocs', error);
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(allowed => {
        // Read when the answer arrives, since the user may have changed the type in the meantime.
        // An undefined list gives no reason to clear anything.
        const { docType } = this.form.getRawValue();
        if (!docType || !allowed || allowed.includes(docType)) return;
        this.form.patchValue({ docType: '', docNo: '' });
        void this.alert.showAlertWithSingleButton({
          message: '更改国籍后，当前证件无法使用，请重新填写!',
        });
      });
  }

  async selectDoc(): Promise<void> {
    if (this.isPicking) return;
    this.isPicking = true;
    try {
      // Awaiting the picker inside the try block keeps isPicking set while it is open and sends
      // its errors to showMessage as well.
      await this.pick(await firstValueFrom(this.loading.cover('查询中...', this.getOptions(), backAllowed)));
    } catch (error) {
      this.showMessage(error);
    } finally {
      this.isPicking = false;
    }
  }

  private async pick(keyValues: KeyValueOption[]): Promise<void> {
    // The page may have been left while the options were loading.
    if (this.destroyRef.destroyed) return;
    const { docType: current, ...document } = this.form.getRawValue();
    const { data: docType } = await this.popWindow.show<string>(
      {
        component: PopPickerComponent,
        componentProps: { keyValues, currentSelectedKeys: [current] },
        cssClass: '',
        backdropDismiss: false,
      },
      false,
    );
    // Closing the picker or choosing the same type again keeps the number and date that the user
    // has entered.
    if (!docType || docType === current) return;
    this.form.patchValue({ docType, ...documentFor(docType, document, this.stored, this.journey()) });
  }

  private getOptions(): Observable<KeyValueOption[]> {
    // forkJoin emits only once both sources have completed, hence take(1) on the dictionary. If
    // allowed is undefined, the default leaves just the passport: items IdCard and Passport become
    // one option. An item without a Chinese name shows its code.
    return forkJoin([
      this.getAllowed(this.form.getRawValue().countryCode),
      this.dictionary.getDictItemsAsync('DocType').pipe(take(1)),
    ]).pipe(
      map(([allowed = [DocType.passport], items]) =>
        items
          .filter(({ code }) => allowed.includes(code))
          .map(({ code, nameCn }) => ({ key: code, value: nameCn ?? code })),
      ),
    );
  }

  private getAllowed(passengerCountryCode: string): Observable<string[] | undefined> {
    return this.http
      .getPassengerAvailableDocs({ routes: [...this.journey().routes], passengerCountryCode })
      .pipe(map(allowedDocsOf));
  }

  private async searchAgain(): Promise<void> {
    // The new search starts only after the navigation to the list has finished.
    await this.router.backToPath('flight/list', '0');
    this.search.research();
  }

  private showMessage(error: unknown): void {
    // Only an expired search result gets its own message with a button to search again. Other
    // errors go to the shared handler.
    if (!isBusinessError(error) || error.code !== offersExpired) {
      BusinessErrorHandler.handleError(error, 'getPassengerAvailableDocs', this.logger);
      return;
    }
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: '重新查询',
      backdropDismiss: false,
      okCallback: () => void this.searchAgain(),
    });
  }
}
