import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { mayBeSaved } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import type { FrequentTraveller } from '@app/people/records';
import { TravellerService, isSameTraveller } from '@app/people/travellers/traveller.service';
import { required, trimmed } from '@app/shared/format/forms/blanks';
import { nameOf } from '@app/shared/format/names/passenger-names';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import { IdentityVerifyStatus } from '../../shared/flight-codes';
import { checkCard } from '../identity-check/card-check';
import { DocumentEditing } from '../../booking/passenger-editor/document-editing';
import { newTravellerNameForm, setNameLanguage } from '../../booking/passenger-editor/name-form';
import { GpSkFlightFillOrderPassengerService } from '../passengers/gp-sk-flight-fill-order-passenger.service';
import { GpSkFrequentTravellerService } from '../passengers/gp-sk-frequent-traveller.service';
import type { GpSkTraveller } from '../passengers/gp-sk-passenger';
import { needsCheck, travellerWith } from './traveller-record';

/** The parameters of the editor. The traveller's record is passed in memory; the URL contains only `mode`. */
interface EditorParams {
  mode?: 'add' | 'edit';
  passenger?: GpSkFlightPassenger;
  lastDay?: string;
}

/**
 * The traveller gets this result just before the official card is checked, as if the check had already
 * failed. If it then does fail, or if the user closes its window, the next save finds this result and checks
 * the card again.
 */
const checkDue = { verifyStatus: IdentityVerifyStatus.Failure };

/** State of the page on which a government user adds or edits a traveller for a private trip. */
@Injectable() // provided by the editor: each visit starts fresh
export class TravellerEditingService {
  private readonly params: EditorParams = inject(ActivatedRoute).snapshot.queryParams;
  private readonly travellers = inject(GpSkFrequentTravellerService);
  private readonly passengers = inject(GpSkFlightFillOrderPassengerService);
  private readonly travellerService = inject(TravellerService);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly leave = injectLeavePage();
  private readonly logger = getLogger('TravellerEditingService');

  private isBusy = false;
  /**
   * Whether the traveller has been saved, but the booking form doesn't list them yet. If the editor closes in
   * this state, the list is loaded again.
   */
  private isOnlySaved = false;
  /**
   * The traveller as last saved, with the chosen document and the result of its check. Undefined until a save
   * has succeeded.
   */
  private saved?: GpSkTraveller;
  /**
   * New travellers whose save request got no response. The gateway may have saved them, so the next save
   * looks for them first.
   */
  private readonly unsure: FrequentTraveller[] = [];

  readonly isNew = this.params.mode !== 'edit';
  private stored: GpSkTraveller = this.params.passenger ?? {};
  /**
   * The number that the edited document has in the traveller's saved record. If the user types a new number,
   * the app finds the document in the record by this old one.
   */
  private oldDocNo = this.params.passenger?.docNo;

  readonly names = newTravellerNameForm();
  readonly document = new DocumentEditing(this.params.passenger ?? {}, {
    docs: this.stored.docs ?? [],
    canCorrect: true,
    lastDay: this.params.lastDay,
  });
  readonly bank = new FormControl(this.stored.verifyIdentityBankCode ?? '', {
    nonNullable: true,
    validators: required,
  });
  readonly form = new FormGroup({ names: this.names, document: this.document.form, bank: this.bank });

  constructor() {
    const { surnameCn, givenNameCn, surnameEn, givenNameEn } = this.stored;
    this.names.setValue({
      chinese: { surnameCn: surnameCn ?? '', givenNameCn: givenNameCn ?? '' },
      english: { surnameEn: surnameEn ?? '', givenNameEn: givenNameEn ?? '' },
    });
    this.useLanguage();
    this.document.renamed$.pipe(takeUntilDestroyed()).subscribe(() => this.useLanguage());
    this.document.form.controls.docNo.valueChanges.pipe(takeUntilDestroyed()).subscribe(docNo => {
      if (this.stored.docs?.some(doc => doc.docNo === docNo)) this.oldDocNo = docNo;
    });
    // The traveller is saved before the official card is checked. If the card doesn't pass and the user
    // leaves the editor, the booking form has to load its list of travellers again, and a passenger must not
    // keep the old document number.
    inject(DestroyRef).onDestroy(() => {
      if (!this.isOnlySaved) return;
      this.travellers.getData().subscribe();
      if (this.saved) this.passengers.refreshPassenger(this.saved);
    });
  }

  /**
   * Saves the traveller, checks the official card if its data has changed, and returns to the booking form.
   */
  async save(): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      await this.saveAndCheck();
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'save', this.logger);
      this.isBusy = false;
    }
  }

  private async saveAndCheck(): Promise<void> {
    const edited = this.record();
    const wasRefused = this.stored.verifyResult?.verifyStatus === IdentityVerifyStatus.Failure;
    const isCheckDue = wasRefused || !this.stored.id || needsCheck(edited, this.stored);
    this.isOnlySaved = true;
    const id = await this.send(edited);
    const { docType, docNo } = this.document.result();
    this.oldDocNo = docNo;
    this.stored = { ...edited, id, ...(isCheckDue && { verifyResult: checkDue }) };
    this.saved = { ...edited, id, verifyResult: { docType, docNo } };
    this.document.useDocs(edited.docs ?? []);
    const answers = isCheckDue ? await this.checkCard() : [];
    const { verifyStatus } = answers ? (answers[0] ?? {}) : checkDue;
    const verifyResult = { docType, docNo, verifyStatus };
    this.saved = { ...this.saved, verifyResult };
    if (!answers) {
      this.isBusy = false;
      return;
    }
    await firstValueFrom(this.travellers.updatePassenger(id, this.isNew, verifyResult));
    this.isOnlySaved = false;
    // `isBusy` stays true: a tap while the page closes must not save again.
    await this.leave();
  }

  private record(): FrequentTraveller {
    const { chinese, english } = this.names.getRawValue();
    const names = trimmed({ ...chinese, ...english });
    const { lastDay = '' } = this.params;
    return travellerWith(this.stored, names, this.document.result(), this.bank.value, lastDay, this.oldDocNo);
  }

  /** Creates or updates the traveller on the gateway and returns the id. */
  private async send(traveller: FrequentTraveller): Promise<string> {
    const overlay = await this.loading.show({ message: `正在${traveller.id ? '更新' : '添加'}...` });
    try {
      if (!traveller.id) return await this.create(traveller);
      await firstValueFrom(this.travellerService.update(traveller), { defaultValue: undefined });
      return traveller.id;
    } finally {
      void overlay.dismiss();
    }
  }

  private async create(traveller: FrequentTraveller): Promise<string> {
    const { entered } = this.travellers;
    const before = entered.value.filter(one => isSameTraveller(one, traveller));
    entered.next([...entered.value, traveller]);
    try {
      return await firstValueFrom(
        this.travellerService.createUnlessSaved(traveller, [...this.unsure, ...before]),
      );
    } catch (error) {
      if (mayBeSaved(error)) this.unsure.push(traveller);
      // The document may belong to a saved traveller. The next save must not take that one for this attempt, and
      // overwrite it.
      else entered.next(entered.value.filter(one => one !== traveller));
      throw error;
    }
  }

  private checkCard(): ReturnType<typeof checkCard> {
    const { docType, docNo } = this.document.result();
    return checkCard(this.windows, {
      docType,
      docNo,
      passengerName: nameOf(this.stored, this.document.isCNMode()),
      verifyIdentityBankCode: this.bank.value,
    });
  }

  private useLanguage(): void {
    setNameLanguage(this.names, this.document.isCNMode());
  }
}
